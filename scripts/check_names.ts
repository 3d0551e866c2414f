import { readFile } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { GameConfig } from '../src/app/config/game_config';
import { findDeadTaps } from './find_dead_taps';
import { findMissing } from './find_missing';
import { outlines } from './icons';
import { joinStrings } from './strings';
import { readTemplates } from './templates';
import { filesBelow } from './tree';

const settings = GameConfig as Record<string, unknown>;

function isSetting(name: string): boolean {
  const [group = '', key = ''] = name.split('.');
  return [group, `${group}_settings`].some((found) => key in Object(settings[found]));
}

const COMMENT = /\/\*[\s\S]*?\*\/|(?<=^|\s)\/\/.*$/gm;

const read = async (file: string): Promise<string> => (await readFile(file, 'utf8')).replace(COMMENT, '');

/** Fails on a template, text, icon or element that scripts or templates name in vain. */
export async function checkNames(folder: string): Promise<void> {
  const files = (await filesBelow(folder, '.ts')).filter((file) => !file.endsWith('.test.ts'));
  const entries = await Promise.all(
    files.map(async (file) => [relative(folder, file), await read(file)] as const),
  );
  const scripts = new Map(entries);
  const page = await readFile(join(folder, 'page', 'index.html'), 'utf8');
  const [templates, language] = await Promise.all([readTemplates(folder), joinStrings(folder)]);
  const texts = Object.values(language).flatMap((section) => Object.values(section));
  const missing = [
    ...findMissing(scripts, { templates, language, icons: outlines, isSetting }),
    ...findDeadTaps(scripts, [page, ...templates.values(), ...texts].join('\n')),
  ];
  if (missing.length > 0) throw new Error(`Named in vain:\n${missing.join('\n')}`);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  await checkNames(join(import.meta.dirname, '..', 'src')).catch((error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
