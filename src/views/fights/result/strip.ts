import { byId } from '../../../ui/dom';
import { draw, type Markup } from '../../../ui/markup';

/** Green after a win, red after a loss, blue where nothing was fought. Each takes the place of the one before. */
const LOOKS = {
  win: ['bg-battle-response-green', 'box-shadow-green-pvp'],
  loss: ['bg-battle-response-red', 'box-shadow-red-pvp'],
  error: ['bg-modal-blue', 'border-modal-blue'],
};

const HIDDEN = ['invisible', 'translate-y-200'];

/** Slides the strip up that tells how it went. */
export function showStrip(look: keyof typeof LOOKS, contents: Markup): void {
  draw('fight_response_results', contents);
  const strip = byId('fight_response_results_wrapper');
  strip?.classList.remove(...Object.values(LOOKS).flat());
  // It has to be laid out below first, or it would have no way to go.
  strip?.getBoundingClientRect();
  strip?.classList.add(...LOOKS[look]);
  strip?.classList.remove(...HIDDEN);
}

export function hideStrip(): void {
  byId('fight_response_results_wrapper')?.classList.add(...HIDDEN);
}
