import type { Framework } from '../framework/types';

class TemplateManager {
  async qInit(_booted: Framework): Promise<void> {}
}

export const QorTemplateManager = new TemplateManager();
