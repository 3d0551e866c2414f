/** A name in quotes, unless something is compared with it. Values may be put into it: `boss.${type}_boss`. */
const QUOTED = /(?<![=!]== |\w\[)(?:'([\w.-]+)'|`((?:[\w.-]|\$\{[^}]*\})+)`)(?! [=!]==)/g;
const VALUE = /\$\{[^}]*\}/g;

export const quoted = (code: string): string[] =>
  [...code.matchAll(QUOTED)].map(([, plain, filled]) => plain ?? filled!);

/** Which of the names a quoted one is, or may be once its values are put into it. */
export function among(names: Iterable<string>, wanted: string): string[] {
  const like = new RegExp(`^${wanted.replace(VALUE, '\0').replaceAll('.', '\\.').replaceAll('\0', '.*')}$`);
  return [...names].filter((name) => like.test(name));
}

function argumentsFrom(code: string, start: number): string[] {
  const found = [''];
  for (let at = start, depth = 0; at < code.length; at++) {
    const letter = code[at]!;
    if ('([{'.includes(letter)) depth++;
    else if (')]}'.includes(letter) && --depth < 0) break;
    if (letter === ',' && depth === 0) found.push('');
    else found[found.length - 1] += letter;
  }
  return found.map((argument) => argument.trim());
}

/** The arguments of every call that begins so. */
export const calls = (code: string, beginning: RegExp): string[][] =>
  [...code.matchAll(beginning)].map((match) => argumentsFrom(code, match.index + match[0].length));
