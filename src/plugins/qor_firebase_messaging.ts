import type { Framework } from '../framework/types';

export class QorFirebaseMessaging {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
