const VARIABLE = /(--[\w-]+)['"]?\s*[:,]/g;
const ICON = '--icon-';
const MOVES = /animation(?:-name)?:\s*([^;}]+)/g;
const KEYFRAMES = /@keyframes ([\w-]+)/g;

const all = (text: string, pattern: RegExp): string[] =>
  [...text.matchAll(pattern)].map(([, found]) => found!);

/** Variables and animations that styles name in vain: browsers pass over them without a word. */
export function findMissingStyles(styles: Map<string, string>, elsewhere: string): string[] {
  const css = [...styles.values()].join('\n');
  const variables = new Set(all(css + elsewhere, VARIABLE));
  const keyframes = new Set(all(css, KEYFRAMES));
  const known = (name: string) => variables.has(name) || name.startsWith(ICON);
  const moves = (animation: string) =>
    /^none\b/.test(animation) || animation.split(/\s+/).some((word) => keyframes.has(word));
  return [...styles].flatMap(([file, text]) => [
    ...all(text, /var\((--[\w-]+)\)/g)
      .filter((name) => !known(name))
      .map((name) => `${file}: no ${name}`),
    ...all(text, MOVES)
      .flatMap((animations) => animations.split(/,(?![^(]*\))/))
      .filter((animation) => !moves(animation.trim()))
      .map((animation) => `${file}: no keyframes for ${animation.trim()}`),
  ]);
}
