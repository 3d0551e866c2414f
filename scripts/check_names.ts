import { readFile } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { GameConfig } from '../src/app/config/game_config';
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

/** Fails on a template, text or icon that scripts or templates name in vain. */
export async function checkNames(folder: string): Promise<void> {
  const files = (await filesBelow(folder, '.ts')).filter((file) => !file.endsWith('.test.ts'));
  const scripts = await Promise.all(
    files.map(async (file) => [relative(folder, file), await readFile(file, 'utf8')] as const),
  );
  const [templates, language] = await Promise.all([readTemplates(folder), joinStrings(folder)]);
  const missing = findMissing(new Map(scripts), { templates, language, icons: outlines, isSetting });
  if (missing.length > 0) throw new Error(`Named in vain:\n${missing.join('\n')}`);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  await checkNames(join(import.meta.dirname, '..', 'src')).catch((error) => {
    console.error(error.message);
    process.exitCode = 1;
  });
}
