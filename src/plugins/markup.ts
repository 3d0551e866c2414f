/** Text that may enter the page as markup: a template made it, or the cleaner passed it. */
export class Markup {
  constructor(private readonly text: string) {}

  toString(): string {
    return this.text;
  }
}

const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** In a player's name, they would turn round the sentence that goes on behind it, figures and all. */
const TURNS = /[\u202a-\u202e\u2066-\u2069]/g;

/** A record that players made up may not even have a text. */
export function textOf(value: unknown): string {
  try {
    return String(value).replace(TURNS, '');
  } catch {
    return '';
  }
}

export const escapeText = (text: unknown): string =>
  textOf(text).replace(/[&<>"']/g, (character) => ENTITIES[character]!);
