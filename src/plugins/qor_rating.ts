import type { Framework } from '../framework/types';

export class QorRating {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
