import Mustache from 'mustache';

const PIECES = /<!--[\s\S]*?-->|\{\{\{[\s\S]*?\}\}\}|\{\{[\s\S]*?\}\}|<(?=[a-z/])|["'>]/gi;

const TEXT = /\{\{\s*[#^&{]?\s*game_lang\.([\w.]+)/g;
const ICON = /(?<![\w-])icon-([a-z0-9]+(?:-[a-z0-9]+)*)(?![\w-]|\{\{)/g;

/** What templates can name: the texts of any section, those of `global` as `global.<key>`, and the icons. */
export interface Names {
  texts: Set<string>;
  icons: { has(name: string): boolean };
}

/** What a template names that isn't there: the player would see nothing in its place. */
export const findMissing = (id: string, text: string, { texts, icons }: Names): string[] => [
  ...[...text.matchAll(TEXT)].filter(([, key]) => !texts.has(key!)).map(([, key]) => `${id}: no text ${key}`),
  ...[...text.matchAll(ICON)].filter(([, name]) => !icons.has(name!)).map(([icon]) => `${id}: no ${icon}`),
];

/** What is wrong with a template: open sections, and values that could break out of the tag they stand in. */
export function checkTemplate(id: string, text: string): string[] {
  const problems: string[] = [];
  try {
    Mustache.parse(text);
  } catch (error) {
    problems.push(`${id}: ${(error as Error).message}`);
  }
  let inTag = false;
  let quote = '';
  for (const [piece] of text.matchAll(PIECES)) {
    if (piece.startsWith('{{')) {
      if (!inTag || /^\{\{\s*[#^/!]/.test(piece)) continue;
      if (/^\{\{\s*[{&]/.test(piece)) problems.push(`${id}: ${piece} inserts markup inside a tag`);
      else if (!quote) problems.push(`${id}: ${piece} stands inside a tag without quotes`);
    } else if (piece === '<') inTag = true;
    else if (inTag && piece === '>') inTag = quote !== '';
    else if (inTag && piece.length === 1) quote = quote === piece ? '' : quote || piece;
  }
  return problems;
}
