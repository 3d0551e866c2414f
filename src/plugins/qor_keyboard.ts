import type { Framework } from '../framework/types';
import { phone } from '../phone';

/** Tells the app when the phone's keyboard covers the page. */
export class QorKeyboard {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
    if (!phone.keyboard) return;
    phone.keyboard.hideAccessoryBar(false);
    addEventListener('keyboardWillShow', (event) => {
      framework.keyboardWillShow((event as Event & { keyboardHeight: number }).keyboardHeight);
    });
    addEventListener('keyboardDidHide', () => framework.keyboardDidHide());
  }
}
