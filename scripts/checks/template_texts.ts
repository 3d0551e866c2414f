import { dirname, join } from 'node:path';
import type { Language } from '../strings';
import { among, argumentsFrom, quoted } from './code';

const TEXT = /\{\{\s*[#^&{]?\s*game_lang\.([\w.]+)/g;
const IMPORT = /from '(\.[^']+)'/g;
const DECLARATION = /^(?:export )?(?:async )?(?:const|function) /m;

/** `const texts = <V extends object>(variables: V) => QorLanguage.extend(['gifts', 'invite'], variables)` */
const SHORT_EXTEND = /const (\w+) = <.*=>\s*QorLanguage\.extend\(/g;

/** Tells which texts a template names in vain: they come with its variables, a section or several at a time. */
export class TemplateTexts {
  private readonly sections: string[];
  /** What each script declares, by its names. */
  private readonly declared: Map<string, Map<string | undefined, string>>;

  constructor(
    private readonly scripts: Map<string, string>,
    private readonly language: Language,
  ) {
    this.sections = Object.keys(language);
    this.declared = new Map(
      [...scripts].map(([file, code]) => [
        file,
        new Map(code.split(DECLARATION).map((text) => [/\w+/.exec(text)?.[0], text])),
      ]),
    );
  }

  /** Where nobody knows who draws it, any section will do. */
  missingFrom(template: string, given = this.sections): string[] {
    return [...template.matchAll(TEXT)]
      .map(([, name]) => name!)
      .filter((name) => !this.isWhole(name) && !given.some((section) => this.isIn(section, name)));
  }

  /** The sections that a script gives a template with these variables. */
  sectionsGiven(file: string, variables: string): string[] {
    // Nothing that could bring them along.
    if (!variables || (variables.startsWith('{') && !/\.\.\.|game_lang/.test(variables))) return [];
    const extended = /^QorLanguage\.extend\(/.exec(variables);
    if (extended) {
      const given = this.sectionsIn(argumentsFrom(variables, extended[0].length)[0]!);
      return given.length > 0 ? given : this.sections;
    }
    const code = this.scripts.get(file)!;
    for (const match of code.matchAll(SHORT_EXTEND)) {
      const [given] = argumentsFrom(code, match.index + match[0].length);
      if (variables.startsWith(`${match[1]}(`)) return this.sectionsIn(given!);
    }
    // Put together elsewhere: in this script or one that it imports.
    const near = [file, ...this.importedBy(file)];
    const maker = /^(\w+)\(/.exec(variables)?.[1];
    const given =
      maker && this.withCalled(maker, [...near, ...near.flatMap((each) => this.importedBy(each))]);
    return given
      ? this.sectionsIn(given + variables)
      : near.flatMap((each) => this.sectionsIn(this.scripts.get(each)!));
  }

  /** `global.credit` names its section itself. */
  private isWhole(name: string): boolean {
    const [section = '', key = ''] = name.split(/\.(.*)/);
    return section in this.language && this.isIn(section, key);
  }

  private isIn(section: string, key: string): boolean {
    return key in this.language[section]!;
  }

  private sectionsIn(code: string): string[] {
    return quoted(code).flatMap((name) => among(this.sections, name));
  }

  private importedBy(file: string): string[] {
    return [...this.scripts.get(file)!.matchAll(IMPORT)]
      .map(([, path]) => `${join(dirname(file), path!)}.ts`)
      .filter((path) => this.scripts.has(path));
  }

  /** A function and all that it calls, as far as these files hold them. */
  private withCalled(name: string, files: string[]): string {
    const called = new Set([name]);
    let found = '';
    for (const each of called) {
      const text = files.map((file) => this.declared.get(file)!.get(each)).find(Boolean) ?? '';
      for (const word of text.match(/\w+/g) ?? []) called.add(word);
      found += text;
    }
    return found;
  }
}
