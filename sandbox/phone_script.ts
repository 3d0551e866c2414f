import { readFile } from 'node:fs/promises';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { file, type Reply } from './reply';

const folder = fileURLToPath(new URL('phone/', import.meta.url));

/**
 * A browser script, built afresh for each page: `index` lends a desktop browser a phone,
 * `panel` runs the page beside it.
 */
export async function phoneScript(entry: 'index' | 'panel'): Promise<Reply> {
  const { outputFiles } = await build({
    entryPoints: [`${folder}${entry}.ts`],
    bundle: true,
    format: 'iife',
    target: 'es2020',
    sourcemap: 'inline',
    write: false,
  });
  return file('phone.js', outputFiles[0]!.text);
}

export const phonePanel = async (): Promise<Reply> =>
  file('panel.html', await readFile(`${folder}panel.html`));
