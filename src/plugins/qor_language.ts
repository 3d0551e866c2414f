import type { Framework } from '../framework/types';

type Section = Record<string, string>;

const STORED_CHOICE = 'qor_user_language';

class Language {
  private framework!: Framework;
  private dictionary: Record<string, Section> = {};

  async qInit(framework: Framework): Promise<void> {
    this.framework = framework;
    const content = await this.readFile(this.choose());
    this.dictionary = content && typeof content === 'object' ? (content as Record<string, Section>) : {};
  }

  /** The text that a token such as `global.credit` names, or the empty text. */
  fetch(token: string): string {
    let found: unknown = this.dictionary;
    for (const part of token.split('.')) {
      found = found && typeof found === 'object' ? (found as Record<string, unknown>)[part] : undefined;
    }
    const text = typeof found === 'string' ? found : '';
    if (!text) this.framework.log(`QorLanguage :: Unable to fetch string with token "${token}"`);
    return text;
  }

  /** Gives the variables a `game_lang` that holds the texts of the named sections; later ones win. */
  extend<V extends object>(sections: string | string[], variables = {} as V): V & { game_lang: Section } {
    const game_lang: Section = {};
    for (const name of [sections].flat()) {
      if (this.dictionary[name]) Object.assign(game_lang, this.dictionary[name]);
      else this.framework.log(`QorLanguage :: Unable to find language obj with key "${name}"`);
    }
    return Object.assign(variables, { game_lang });
  }

  keyExists(token: string): boolean {
    return this.fetch(token) !== '';
  }

  getDictionary(section: string): Section {
    return this.dictionary[section] ?? {};
  }

  private choose(): string {
    const stored = this.framework.getString(STORED_CHOICE);
    const [wanted = ''] = (stored || navigator.language).split('-');
    const supported = this.framework.config<string[]>('supported_lang') || [];
    const language = supported.includes(wanted) ? wanted : 'en';
    if (!stored) this.framework.writeString(STORED_CHOICE, language);
    return language;
  }

  private async readFile(language: string): Promise<unknown> {
    if (this.framework.currentTarget() === 'web') {
      const response = await fetch(`/language/${language}.json`);
      if (!response.ok) throw response.statusText;
      return response.json();
    }
    const text = await this.framework.qReadFile('lang', `${language}.json`);
    try {
      return JSON.parse(text);
    } catch {
      this.framework.err('QorLanguage :: Unable to read the language file', { language });
      return {};
    }
  }
}

export const QorLanguage = new Language();
