import { findAll } from '../../plugins/elements';
import { byId } from '../../ui/dom';
import { drawFirst, html } from '../../ui/markup';
import { scrollIntoPage } from '../../ui/page';
import { logFunnelStage } from './funnel';

export const GLOW = 'ftue-yellow-glow-highlight';

/** What the player is pointed at: a selector, an element or several. */
export type Controls = string | Element | Iterable<Element>;

/** What happens around a control as it begins to glow. */
export interface HighlightOptions {
  /** Ids of the elements that go dark, together with the header and the footer. */
  cover?: string[];
  /** An element that would cut the glow off. */
  no_overflow_id?: string;
  funnel_event?: string;
}

/** Darkens the header, the footer and the named elements, each once. */
export function applyBlackOverlay(...ids: string[]): void {
  for (const id of ['game_header', 'footer_contents', ...ids]) {
    if (!byId(id)?.querySelector(':scope > .ftue-black-overlay')) {
      drawFirst(id, html('ftue_content_black_overlay'));
      byId(id)?.classList.add('ftue-covered');
    }
  }
}

/** Points the player at the one control to use next. */
export function ftuePostStage(target: Controls, glow: string, options: HighlightOptions = {}): void {
  const controls = [...elements(target)];
  // A dark page without a lit control would have no way out.
  if (controls.length === 0) return;
  if (options.cover) applyBlackOverlay(...options.cover);
  if (options.no_overflow_id) byId(options.no_overflow_id)?.classList.add('overflow-visible-overload');
  if (options.funnel_event) logFunnelStage(options.funnel_event);
  for (const control of controls) control.classList.add(glow);
  scrollIntoPage(controls[0]!);
}

export function elements(target: Controls): Iterable<Element> {
  if (typeof target === 'string') return findAll(target);
  return target instanceof Element ? [target] : target;
}
