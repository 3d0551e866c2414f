import { readFile } from 'node:fs/promises';
import { filesBelow } from './tree';

/** Joins the strings beside the screens into the language file: sections of flat texts. */
export async function joinStrings(folder: string): Promise<string> {
  const language: Record<string, Record<string, string>> = {};
  for (const file of await filesBelow(folder, '.strings.json')) {
    const sections = JSON.parse(await readFile(file, 'utf8')) as typeof language;
    for (const [name, texts] of Object.entries(sections)) {
      language[name] ??= {};
      const section = language[name];
      for (const [key, text] of Object.entries(texts)) {
        if (key in section && section[key] !== text) throw new Error(`${file}: ${name}.${key} has two texts`);
        section[key] = text;
      }
    }
  }
  return JSON.stringify(language);
}
