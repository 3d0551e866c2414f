import type { Framework } from '../framework/types';

export class QorFirebaseAnalytics {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
