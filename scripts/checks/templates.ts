import Mustache from 'mustache';

const PIECES = /<!--[\s\S]*?-->|\{\{\{[\s\S]*?\}\}\}|\{\{[\s\S]*?\}\}|<(?=[a-z/])|["'>]/gi;

/** What stands in place of something else, and all other signs of sections and values. */
const NOTES = /<!--[\s\S]*?-->|\{\{\^([\w.]+)\}\}[\s\S]*?\{\{\/\1\}\}|\{\{[\s\S]*?\}\}\}?/g;
const TAG = /<(\/?)([a-z][a-z0-9]*)(?:"[^"]*"|[^>"])*?(\/?)>/g;
const EMPTY = /^(br|hr|img|input|source)$/;

const CONTROL = /^(a|button|input|select|textarea)$/;

/**
 * The first element that isn't closed, or is closed twice: it would swallow what comes after it. Or a control in another:
 * no keyboard reaches it.
 */
function findMisplaced(text: string): string | undefined {
  const open: string[] = [];
  for (const [, closes, name = '', closed] of text.replace(NOTES, '').matchAll(TAG)) {
    if (!closes && CONTROL.test(name) && open.some((each) => CONTROL.test(each)))
      return `<${name}> stands in another control`;
    if (closed || EMPTY.test(name)) continue;
    if (!closes) open.push(name);
    else if (open.pop() !== name) return `<${name}> isn't opened and closed once`;
  }
  return open.length > 0 ? `<${open.pop()}> isn't opened and closed once` : undefined;
}

/** What is wrong with a template: open sections and elements, and values that could break out of the tag they stand in. */
export function checkTemplate(id: string, text: string): string[] {
  const problems: string[] = [];
  try {
    Mustache.parse(text);
  } catch (error) {
    problems.push(`${id}: ${(error as Error).message}`);
  }
  const misplaced = findMisplaced(text);
  if (misplaced) problems.push(`${id}: ${misplaced}`);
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
