import type { Framework } from '../framework/types';

export class QorFacebook {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
