import type { Framework } from '../framework/types';

export class QorSocial {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
