import { readFile } from 'node:fs/promises';
import { filesBelow } from './tree';

export type Language = Record<string, Record<string, string>>;

/** Joins the strings beside the screens into the language file: sections of flat texts. */
export async function joinStrings(folder: string): Promise<Language> {
  const language: Language = {};
  for (const file of await filesBelow(folder, '.strings.json')) {
    const sections = JSON.parse(await readFile(file, 'utf8')) as Language;
    for (const [name, texts] of Object.entries(sections)) {
      language[name] ??= {};
      const section = language[name];
      for (const [key, text] of Object.entries(texts)) {
        if (key in section && section[key] !== text) throw new Error(`${file}: ${name}.${key} has two texts`);
        section[key] = text;
      }
    }
  }
  return language;
}
