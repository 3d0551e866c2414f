import type { Framework } from '../framework/types';

export class QorKeyboard {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
