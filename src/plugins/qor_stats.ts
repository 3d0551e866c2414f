import type { Framework } from '../framework/types';

export class QorStats {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
