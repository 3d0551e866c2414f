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

export const escapeText = (text: unknown): string =>
  String(text).replace(/[&<>"']/g, (character) => ENTITIES[character]!);
