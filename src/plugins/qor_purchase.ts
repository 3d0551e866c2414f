import type { Framework } from '../framework/types';

export class QorPurchase {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
