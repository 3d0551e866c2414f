import Mustache from 'mustache';

const PIECES = /<!--[\s\S]*?-->|\{\{\{[\s\S]*?\}\}\}|\{\{[\s\S]*?\}\}|<(?=[a-z/])|["'>]/gi;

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
