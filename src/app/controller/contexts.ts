import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { integer } from '../../ui/numbers';
import { standingView } from '../../ui/registered';
import type { ContextModel } from '../models/context_model';
import type { Subject } from '../models/navigation';

type Operation =
  | `set${'Inline' | 'Modal' | 'Fullscreen' | 'Soft'}Context`
  | 'resetSoftContext'
  | 'revertContext'
  | 'revertModalContext'
  | 'updateFooter';

/** Screens reach the navigation contexts through these. Before the app has started they do nothing. */
const forward =
  <K extends Operation>(operation: K) =>
  (...args: Parameters<ContextModel[K]>): void => {
    const context = framework.fetchObject('context');
    if (context) (context[operation] as (...given: typeof args) => unknown)(...args);
  };

export const setInlineContext = forward('setInlineContext');
export const setModalContext = forward('setModalContext');
export const setFullscreenContext = forward('setFullscreenContext');
export const setSoftContext = forward('setSoftContext');
export const resetSoftContext = forward('resetSoftContext');
export const revertContext = forward('revertContext');
export const revertModalContext = forward('revertModalContext');
export const updateFooter = forward('updateFooter');

export function cleanupDOM(): void {
  const context = framework.fetchObject('context');
  if (!context) return;
  context.cleanupDOM();
  const footer = standingView('footer');
  if (footer) footer.cleanUp(false);
}

export function isCurrentContext(name: string): boolean {
  const context = framework.fetchObject('context');
  return context && context.isCurrentContext(name);
}

/** A modal that closes by itself, unlike those that are no more than the card they were named for. */
export function standingModal(): string | false {
  const context = framework.fetchObject('context');
  return (
    context &&
    context.current_context_type === 'modal' &&
    context.current_context_cb &&
    context.current_context
  );
}

/** False before the first screen has named one, the empty text before the app has started. */
export function getCurrentContext(): string | false {
  const context = framework.fetchObject('context');
  return context ? context.current_context : '';
}

/** What the current screen has said that it's about. */
export function currentSubject<T extends Subject>(): T | undefined {
  const context = framework.fetchObject('context');
  return context ? (context.current_subject as T | undefined) : undefined;
}

/** The countdowns of a screen end with it. Under a modal it's still there. */
export function endOtherCountdowns(current: string): void {
  const context = framework.fetchObject('context');
  if (context && context.current_context_type !== 'modal') {
    framework.plugin('QorTimer', 'cleanupTimers', [current]);
  }
}

/** The faction that was looked at last on this device, else the player's own. */
export function getLastViewedFactionID(): string | number | false {
  const user = framework.fetchObject('user');
  return framework.getString('last_viewed_faction_id') || integer(user && user.get('faction_id')) || false;
}

/** Suggests to arm the first strong item, once on this device. */
export function renderArmableItemModal(item: { att?: number | string; def?: number | string }): void {
  const user = framework.fetchObject('user');
  if (!user || !user.shouldDisplayArmingModal(item) || !showCard('new_inventory', item)) return;
  framework.setFlag('arm_modal_displayed');
  framework.setFlag('arm_modal_quest');
}
