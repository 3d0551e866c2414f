import { loadedPlayer } from '../loaded_player';
import { type Controls, elements } from './highlight';

/**
 * The tutorial's step on a screen that has just been drawn: the control that the stage is about begins to glow.
 * The screen knows where it is, unless the stage names it itself. Outside the tutorial nothing happens.
 */
export function pointOut(target?: Controls | null): void {
  const player = loadedPlayer();
  if (target === null || !player || !player.isInFtue()) return;
  const { callback, scope, args, should_perform_click } = player.getFTUEPostRenderObject() || {};
  if (!callback || !scope || !args) return;
  callback.apply(scope, target ? [target, ...args] : args);
  if (!target || !should_perform_click) return;
  const [control] = elements(target);
  // What the tap opens lies over this screen, whose context is only set once it's drawn.
  if (control instanceof HTMLElement) queueMicrotask(() => control.click());
}
