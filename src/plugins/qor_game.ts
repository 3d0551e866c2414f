import type { Framework } from '../framework/types';

export class QorGame {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
