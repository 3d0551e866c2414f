import type { Framework } from '../framework/types';

export class QorShare {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
