import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { file, type Reply } from './reply';

/** A script of the sandbox for the browser, built afresh for each page that asks. */
export async function browserScript(path: string): Promise<Reply> {
  const { outputFiles } = await build({
    entryPoints: [fileURLToPath(new URL(`${path}.ts`, import.meta.url))],
    bundle: true,
    format: 'iife',
    target: 'es2020',
    sourcemap: 'inline',
    write: false,
  });
  return file('script.js', outputFiles[0]!.text);
}
