import type { DeepLinkService, Framework } from './types';

export class DeepLink implements DeepLinkService {
  constructor(private readonly framework: Framework) {}

  checkDeepLink(): void {
    this.framework.log('DeepLink :: Open Url result []');
  }

  getDeepLinkArray(): string[] | false {
    return false;
  }

  getDeepLinkParams(): Record<string, unknown> | false {
    return false;
  }

  clearDeepLink(): void {}
}
