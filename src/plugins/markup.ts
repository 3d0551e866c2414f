/** Text that may enter the page as markup: a template made it, or the cleaner passed it. */
export class Markup {
  constructor(private readonly text: string) {}

  toString(): string {
    return this.text;
  }
}

export function clean(text: unknown): Markup {
  return new Markup(String(text).replace(/[<>&]/g, ''));
}
