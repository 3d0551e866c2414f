import { framework } from '../../plugins/framework';
import { playSoundEffect } from './sounds';

/** Every button of the page looks pressed while it is held, and clicks when it is let go. */
export function bindButtons(): void {
  let pressed: Element | null = null;

  document.addEventListener('pointerdown', ({ target }) => {
    pressed = (target as Element).closest('.button');
    if (!pressed?.classList.contains('noshrink')) pressed?.classList.add('button-shrink');
  });
  document.addEventListener('pointerup', () => {
    const sound = pressed && soundOf(pressed);
    if (sound) playSoundEffect(sound);
    release();
  });
  // A press that turned into a scroll.
  document.addEventListener('pointercancel', release);

  function release(): void {
    pressed?.classList.remove('button-shrink');
    pressed = null;
  }
}

/** Some phones open a selector only once it has the focus. */
export function focusOnSelect(selector: HTMLElement): void {
  if (framework.currentTarget() !== 'web') selector.focus();
}

function soundOf(button: Element): string | false {
  if (button.querySelector('span.close-button')) return 'button_close_back';
  if (button.querySelector('span.grey-button')) return 'button_locked';
  return !button.classList.contains('nosound') && 'button_regular';
}
