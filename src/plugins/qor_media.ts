import type { Framework } from '../framework/types';

export class QorMedia {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
