import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { file, type Reply } from './reply';

/** The script that lends a desktop browser a phone, built afresh for each page. */
export async function phoneScript(): Promise<Reply> {
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL('phone/index.ts', import.meta.url))],
    bundle: true,
    format: 'iife',
    target: 'es2020',
    sourcemap: 'inline',
    write: false,
  });
  return file('phone.js', outputFiles[0]!.text);
}
