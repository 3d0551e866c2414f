import { dirname, join } from 'node:path';
import type { Language } from '../strings';

/** What scripts and templates can name. */
export interface Names {
  /** Templates by their ids. */
  templates: Map<string, string>;
  language: Language;
  icons: { has(name: string): boolean };
  pictures: Set<string>;
  sounds: Set<string>;
  settings: Set<string>;
}

/** A name in quotes, unless something is compared with it. Values may be put into it: `boss.${type}_boss`. */
const QUOTED = /(?<![=!]== |\w\[)(?:'([\w.-]+)'|`((?:[\w.-]|\$\{[^}]*\})+)`)(?! [=!]==)/g;
const VALUE = /\$\{[^}]*\}/g;
const ICON = /(?<![\w-])icon-([a-z0-9]+(?:-[a-z0-9]+)*)(?![\w-]|\{\{|\$\{)/g;
const TEMPLATE_TEXT = /\{\{\s*[#^&{]?\s*game_lang\.([\w.]+)/g;
const IMPORT = /from '(\.[^']+)'/g;
const DECLARATION = /^(?:export )?(?:async )?(?:const|function) /m;
/** Who asks for a name, and what of. */
const ASKED = [
  ['picture', 'pictures', /(?<![.\w])picture\(/g],
  ['sound', 'sounds', /playSoundEffect\(/g],
] as const;
/** Only screens: what the services below them read may be set later, or never. */
const SCREEN = /^views\b/;

/** `const texts = <V extends object>(variables: V) => QorLanguage.extend(['gifts', 'invite'], variables)` */
const SHORT_EXTEND = /const (\w+) = <.*=>\s*QorLanguage\.extend\(/g;

const quoted = (code: string): string[] =>
  [...code.matchAll(QUOTED)].map(([, plain, filled]) => plain ?? filled!);

function among(names: Iterable<string>, wanted: string): string[] {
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
const calls = (code: string, beginning: RegExp): string[][] =>
  [...code.matchAll(beginning)].map((match) => argumentsFrom(code, match.index + match[0].length));

/**
 * What scripts and templates name that isn't there, such as a text of a section that the template isn't given: the
 * player would see nothing in its place.
 */
export function findMissing(scripts: Map<string, string>, names: Names): string[] {
  const { language, templates, icons } = names;
  const problems = new Set<string>();
  const drawn = new Set<string>();

  const sections = Object.keys(language);
  const sectionsIn = (code: string) => quoted(code).flatMap((name) => among(sections, name));
  const isIn = (section: string, key: string) => among(Object.keys(language[section]!), key).length > 0;
  const isText = (token: string) => {
    const [section = '', key = ''] = token.split(/\.(.*)/);
    return among(sections, section).some((name) => isIn(name, key));
  };

  const imported = (file: string): string[] =>
    [...scripts.get(file)!.matchAll(IMPORT)]
      .map(([, path]) => `${join(dirname(file), path!)}.ts`)
      .filter((path) => scripts.has(path));
  const made = new Map(
    [...scripts].map(([file, code]) => [
      file,
      new Map(code.split(DECLARATION).map((text) => [/\w+/.exec(text)?.[0], text])),
    ]),
  );

  /** A function and all that it calls, as far as these files hold them. */
  function withCalled(name: string, files: string[]): string {
    const called = new Set([name]);
    let found = '';
    for (const each of called) {
      const text = files.map((file) => made.get(file)!.get(each)).find(Boolean) ?? '';
      for (const word of text.match(/\w+/g) ?? []) called.add(word);
      found += text;
    }
    return found;
  }

  /** The sections that a template gets with its variables. */
  function sectionsGiven(file: string, variables: string): string[] {
    // Nothing that could bring them along.
    if (!variables || (variables.startsWith('{') && !/\.\.\.|game_lang/.test(variables))) return [];
    const code = scripts.get(file)!;
    const extended = /^QorLanguage\.extend\(/.exec(variables);
    if (extended) {
      const given = sectionsIn(argumentsFrom(variables, extended[0].length)[0]!);
      return given.length > 0 ? given : sections;
    }
    for (const match of code.matchAll(SHORT_EXTEND)) {
      const [given] = argumentsFrom(code, match.index + match[0].length);
      if (variables.startsWith(`${match[1]}(`)) return sectionsIn(given!);
    }
    // Put together elsewhere: in this script or one that it imports.
    const near = [file, ...imported(file)];
    const maker = /^(\w+)\(/.exec(variables)?.[1];
    const given = maker && withCalled(maker, [...near, ...near.flatMap(imported)]);
    return given ? sectionsIn(given + variables) : near.flatMap((each) => sectionsIn(scripts.get(each)!));
  }

  for (const [file, code] of scripts) {
    const miss = (what: string) => problems.add(`${file}: ${what}`);
    for (const [icon, name] of code.matchAll(ICON)) if (!icons.has(name!)) miss(`no ${icon}`);
    for (const [kind, list, beginning] of ASKED) {
      for (const name of calls(code, beginning).flatMap(([asked]) => quoted(asked!))) {
        if (among(names[list], name).length === 0) miss(`no ${kind} ${name}`);
      }
    }
    for (const [setting] of SCREEN.test(file) ? calls(code, /\bconfig(?:<[^()]*>)?\(/g) : []) {
      for (const name of quoted(setting!))
        if (among(names.settings, name).length === 0) miss(`no setting ${name}`);
    }
    for (const id of quoted(code)) {
      if (id.endsWith('_template') && among(templates.keys(), id).length === 0) miss(`no template ${id}`);
    }
    for (const [template, variables = ''] of calls(code, /\bhtml\(/g)) {
      for (const id of quoted(template!)) {
        if (!templates.has(id)) {
          if (!id.includes('${')) miss(`no template ${id}`);
          continue;
        }
        drawn.add(id);
        const given = sectionsGiven(file, variables);
        for (const [, key] of templates.get(id)!.matchAll(TEMPLATE_TEXT)) {
          if (!isText(key!) && !given.some((section) => isIn(section, key!)))
            miss(`gives ${id} no text ${key}`);
        }
      }
    }
  }
  for (const [id, text] of templates) {
    for (const [icon, name] of text.matchAll(ICON)) if (!icons.has(name!)) problems.add(`${id}: no ${icon}`);
    if (drawn.has(id)) continue;
    for (const [, key] of text.matchAll(TEMPLATE_TEXT)) {
      if (!isText(key!) && !sections.some((section) => isIn(section, key!)))
        problems.add(`${id}: no text ${key}`);
    }
  }
  return [...problems];
}
