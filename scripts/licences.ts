import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';

const ICONS = `Icons by Lorc, Delapouite and the other artists of https://game-icons.net, joined into a font.
Licensed under Creative Commons Attribution 3.0: https://creativecommons.org/licenses/by/3.0/`;

const PACKAGE = /^.*\bnode_modules\/(?:@[^/]+\/)?[^/]+/;

/** Licences ask to travel with what they cover: the icons, the fonts, and all that went into `scripts`. */
export async function licences(root: string, scripts: string[]): Promise<string> {
  const sheet = await readFile(join(root, 'src/styles/fonts.css'), 'utf8');
  const fonts = [...sheet.matchAll(/@fontsource\/[^"]+/g)].map(([path]) => `node_modules/${path}`);
  const folders = new Set([...fonts, ...scripts].flatMap((path) => PACKAGE.exec(path) ?? []));
  const parts = await Promise.all([...folders].map((folder) => licence(join(root, folder))));
  return [ICONS, ...parts].join(`\n\n${'-'.repeat(80)}\n\n`);
}

async function licence(folder: string): Promise<string> {
  const { name, version } = JSON.parse(await readFile(join(folder, 'package.json'), 'utf8'));
  const files = await readdir(folder);
  // Small packages say it at the end of their description.
  const file = files.find((one) => /^licen[cs]e/i.test(one)) ?? files.find((one) => /^readme/i.test(one));
  return `${name} ${version}\n\n${file ? (await readFile(join(folder, file), 'utf8')).trim() : ''}`;
}
