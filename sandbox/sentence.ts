import { escapeText } from '../src/plugins/markup';

/** What the server tells as markup. What players have called themselves and others stands in it as plain text. */
export const sentence = (words: TemplateStringsArray, ...values: unknown[]): string =>
  String.raw({ raw: words }, ...values.map(escapeText));
