import { shouldDisableAnimations } from '../../../app/controller/format';
import { playSoundEffect } from '../../../app/controller/sounds';

/** Something opens: everybody may hear it, and sees it burst where motion is wanted. */
export function burst(card: HTMLElement): void {
  card.classList.toggle('still', shouldDisableAnimations());
  playSoundEffect('achievement');
}
