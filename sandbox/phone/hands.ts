import type { PhoneDesk } from './desk';

const KEYBOARD_HEIGHT = 260;

/** Escape is the back button. A field that takes text brings the keyboard up. */
export function listenToHands(desk: PhoneDesk): void {
  addEventListener('keydown', (event) => {
    // The phone's own dialogs close by themselves.
    if (event.key !== 'Escape' || document.querySelector('pretended-phone')) return;
    event.preventDefault();
    desk.back();
  });
  const takesText = ({ target: field }: Event) => (field as Element).matches?.('input, textarea');
  addEventListener('focusin', (event) => {
    if (takesText(event)) {
      dispatchEvent(Object.assign(new Event('keyboardWillShow'), { keyboardHeight: KEYBOARD_HEIGHT }));
    }
  });
  addEventListener('focusout', (event) => {
    if (takesText(event)) dispatchEvent(new Event('keyboardDidHide'));
  });
}
