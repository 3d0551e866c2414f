import type { Count } from '../../contract/values';
import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { tellNews } from '../../ui/news';
import { integer } from '../../ui/numbers';
import type { ContextOptions, Subject } from '../models/navigation';

/** The player is on another screen now, which stands in the game area. */
export function setInlineContext(name: string, options?: ContextOptions): void {
  const context = framework.fetchObject('context');
  if (context) context.setInlineContext(name, options);
}

/** A screen that has the game area to itself, such as the result of a fight. */
export function setFullscreenContext(name: string, options?: ContextOptions): void {
  const context = framework.fetchObject('context');
  if (context) context.setFullscreenContext(name, options);
}

/** The back step. */
export function revertContext(): void {
  const context = framework.fetchObject('context');
  if (context) context.revertContext();
}

export function isCurrentContext(name: string): boolean {
  const context = framework.fetchObject('context');
  return context && context.isCurrentContext(name);
}

/** The player has heard why a screen is closed to them. If a back step led there, it leads on to the one before. */
export function stepPastRefusal(): void {
  const context = framework.fetchObject('context');
  if (context) context.stepPastRefusal();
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

/** The faction that was looked at last on this device, else the player's own. */
export function getLastViewedFactionID(): string | number | false {
  const user = framework.fetchObject('user');
  return framework.getString('last_viewed_faction_id') || integer(user && user.get('faction_id')) || false;
}

/** Suggests to arm the first strong item, once on this device. */
export function renderArmableItemModal(item: { src: string; name: string; att?: Count; def?: Count }): void {
  tellNews(() => {
    const user = framework.fetchObject('user');
    if (!user || !user.shouldDisplayArmingModal(item)) return;
    showCard('new_inventory', item);
    framework.setFlag('arm_modal_displayed');
  });
}
