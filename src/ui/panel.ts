import type { ActionPath, AnswerTo } from '../contract';
import type { AskOptions } from '../framework/types';
import { QorView } from '../plugins/qor_view';
import { byId } from './dom';
import { openLayer } from './layers';
import { draw, type Markup } from './markup';
import { findView, type ViewKey, type ViewOf } from './registered';
import { slideUp } from './slide';
import { reportUnreadable } from './unreadable';

/** The base of every panel that slides up from the bottom of the page. */
export abstract class BottomPanel extends QorView {
  /** The host, for as long as this panel is the one that it holds. */
  parent_view: { closePanel(): void } | null = null;

  override postInit({ parent_view }: { parent_view?: BottomPanel['parent_view'] } = {}): void {
    if (parent_view) this.parent_view = parent_view;
  }

  close(): void {
    this.parent_view?.closePanel();
  }

  /** Asks for what the panel shows. When that doesn't come, the panel closes itself. */
  protected async ask<Path extends ActionPath>(
    path: Path,
    options?: AskOptions,
  ): Promise<AnswerTo<Path> | undefined> {
    const reply = await this.framework.ask(path, { waits: true, ...options });
    if (reply.state === 'answered') return reply.answer;
    this.close();
    return undefined;
  }

  /** Fills the panel and slides it up; false when it was closed or replaced while it waited. */
  protected slideIn(content: Markup): boolean {
    const contents = byId('panel_contents');
    if (!this.parent_view || !contents) return false;
    draw(contents, content);
    this.setElement(contents.firstElementChild);
    slideUp(contents);
    return true;
  }
}

interface Opening<Panel> {
  container_style?: string;
  /** The screen above it stays in use: for news that need no answer. */
  beside?: boolean;
  /** Draws a panel whose operation isn't a plain `render()`. */
  show?(panel: Panel): unknown;
}

export type PanelKey = { [K in ViewKey]: ViewOf<K> extends BottomPanel ? K : never }[ViewKey];

/** Slides up the panel of a key. */
export function openPanel<K extends PanelKey>(
  key: K,
  options: object = {},
  { show = (panel: BottomPanel) => panel.render(), ...look }: Opening<ViewOf<K>> = {},
): void {
  const host = findView('panel');
  const panel = findView(key, { ...options, parent_view: host });
  host.setSubView(panel);
  const open = () => orClose(key, panel, () => show(panel));
  openLayer(host.render(false, look).el, {
    leaves: look.beside ? 'page' : undefined,
    close: () => panel.close(),
    reload: open,
    offers: true,
    before_news: true,
    over: () => host.letGo(panel),
  });
  open();
}

/** What fails to draw itself would leave a shade that no tap removes. */
async function orClose(key: string, panel: { close(): void }, show: () => unknown): Promise<void> {
  try {
    await show();
  } catch (error) {
    panel.close();
    reportUnreadable(key, error);
  }
}
