import type { Framework } from '../framework/types';

export class QorAttribution {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }
}
