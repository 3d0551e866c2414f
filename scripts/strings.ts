import { readFile } from 'node:fs/promises';
import { relative } from 'node:path';
import { Mistake } from './mistake';
import { filesBelow } from './tree';

export type Language = Record<string, Record<string, string>>;

/** Joins the strings beside the screens into the language file: sections of flat texts. */
export async function joinStrings(folder: string): Promise<Language> {
  const language: Language = {};
  for (const path of await filesBelow(folder, '.strings.json')) {
    const file = relative('', path);
    const sections = parse(file, await readFile(path, 'utf8'));
    for (const [name, texts] of Object.entries(sections)) {
      language[name] ??= {};
      const section = language[name];
      for (const [key, text] of Object.entries(texts)) {
        if (key in section && section[key] !== text)
          throw new Mistake(`${file}: ${name}.${key} has two texts`);
        section[key] = text;
      }
    }
  }
  return language;
}

function parse(file: string, text: string): Language {
  try {
    return JSON.parse(text);
  } catch (error) {
    const { message } = error as SyntaxError;
    const place = Number(/position (\d+)/.exec(message)?.[1] ?? text.length);
    const line = text.slice(0, place).split('\n').length;
    throw new Mistake(`Mend ${file} in line ${line}, or the one before it: ${message}`);
  }
}
