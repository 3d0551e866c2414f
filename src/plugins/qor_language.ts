import type { Framework } from '../framework/types';

class Language {
  async qInit(_booted: Framework): Promise<void> {}
}

export const QorLanguage = new Language();
