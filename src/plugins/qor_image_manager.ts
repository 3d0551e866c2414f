import type { Framework } from '../framework/types';

export class QorImageManager {
  framework!: Framework;

  async qInit(framework: Framework): Promise<true> {
    this.framework = framework;
    return true;
  }
}
