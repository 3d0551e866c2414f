const CLASSES = /class="([^"]*)"/g;
const SELECTOR = /\.([a-z][\w-]*)(?=[^{}"]*\{)/gi;
const REQUEST = /\b(?:path|ask|askOnce|act|load:)(?:<[^()]*>)?[\s(]+(?:\w+, )?(?:path\()?['`]([a-z]\w+)/g;
const SUCCESS = /success: \['([\w.]+)'/g;
const VARIABLE = /\{\{[{#^&\s]*([\w.]+)/g;
const FIELD = /(?<=[{,]\s*)[a-z]\w+(?=: )/g;
const WORD = /[\w-]+/g;
/** Others were put together with a value. */
const WHOLE = /^[a-z][\w-]+[a-z0-9]$/i;

function wordsOf(files: Map<string, string>): Set<string> {
  const words = new Set<string>();
  for (const text of files.values()) for (const word of text.match(WORD) ?? []) words.add(word);
  return words;
}

/** One letter more, less or other, or two that changed places. Another number is a word of its own. */
function isNear(name: string, other: string): boolean {
  if (Math.abs(name.length - other.length) > 1) return false;
  let start = 0;
  while (name[start] === other[start]) start++;
  let end = 0;
  while (name.at(-1 - end) === other.at(-1 - end) && end < Math.min(name.length, other.length) - start) end++;
  const [wrong, right] = [name, other].map((word) => word.slice(start, word.length - end)) as [
    string,
    string,
  ];
  if (wrong.length > 2 || right.length > 2 || /^\d*$/.test(wrong || right)) return false;
  return wrong.length + right.length <= 2 || (wrong[0] === right[1] && wrong[1] === right[0]);
}

const isPlural = (name: string, other: string): boolean => `${name}s` === other || `${other}s` === name;

/** The fields that screens write and nobody says again. Beside a record that is spread, the compiler takes any name. */
function loneFields(scripts: Map<string, string>): Map<string, string> {
  const all = [...scripts.values()].join('\n').match(WORD) ?? [];
  const once = new Set<string>();
  const repeated = new Set(all.filter((word) => once.has(word) || !once.add(word)));
  const fields = (text: string) => (text.match(FIELD) ?? []).filter((name) => !repeated.has(name));
  return new Map(
    [...scripts]
      .filter(([file]) => file.startsWith('views'))
      .map(([file, text]) => [file, fields(text).join(' ')]),
  );
}

interface Sources {
  scripts: Map<string, string>;
  styles: Map<string, string>;
  templates: Map<string, string>;
  /** What the local game server is made of: it knows what answers hold. */
  server: Map<string, string>;
}

/** Names that nothing else knows, and that are one letter away from one that something does. */
export function findTypos({ scripts, styles, templates, server }: Sources): string[] {
  const spoken = wordsOf(scripts);
  const answered = wordsOf(server);
  const styled = wordsOf(styles);
  const drawn = wordsOf(templates);
  const read = new Set(
    [...templates.values()].flatMap((text) =>
      [...text.matchAll(VARIABLE)].flatMap(([, path]) => path!.split('.')),
    ),
  );

  const look = (files: Map<string, string>, pattern: RegExp, ...known: Set<string>[]): string[] =>
    [...files].flatMap(([file, text]) =>
      [...new Set([...text.matchAll(pattern)].flatMap(([, found]) => found!.split(/[.\s]+|\{\{[^}]*\}\}/)))]
        .filter((name) => WHOLE.test(name) && !known.some((names) => names.has(name)))
        .flatMap((name) => {
          for (const names of known) {
            for (const other of names)
              if (isNear(name, other) && (pattern === REQUEST || !isPlural(name, other)))
                return [`${file}: ${name} is known to nobody, ${other} is`];
          }
          return [];
        }),
    );

  return [
    ...look(templates, CLASSES, styled, spoken),
    ...look(styles, SELECTOR, drawn, spoken),
    ...look(loneFields(scripts), /(\S+)/g, read),
    ...look(scripts, SUCCESS, answered),
    ...look(scripts, REQUEST, answered),
  ];
}
