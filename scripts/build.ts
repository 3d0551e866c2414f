import { cp, mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { basename, dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build as bundle } from 'esbuild';
import { contentPolicy } from './content_policy';
import { joinStrings } from './strings';
import { styles } from './styles';
import { joinTemplates } from './templates';

export const root = join(dirname(fileURLToPath(import.meta.url)), '..');
export const buildFolder = join(root, process.env.BUILD_DIR ?? 'dist');

const src = (...parts: string[]) => join(root, 'src', ...parts);

/** Makes the folder that a phone ships. Source maps stand apart, in `<folder>.maps`. */
export async function build(out = buildFolder): Promise<void> {
  const maps = `${out}.maps`;
  await rm(out, { recursive: true, force: true });
  await rm(maps, { recursive: true, force: true });
  await Promise.all([
    script('main.ts', 'scripts/all.min.js'),
    script('framework/index.ts', 'scripts/framework.js'),
    script('page/framework_init.ts', 'scripts/framework_init.js', 'FrameworkInit'),
    script('page/index.ts', 'scripts/index.js'),
    ...(await styles(root)).map((file) => write(file.path, file.contents)),
    write('index.html', page()),
    write('cordova.js', readFile(src('page/bridge.js'), 'utf8')),
    write('templates/all.min.html', joinTemplates(src())),
    write('language/en.json', joinStrings(src())),
    cp(src('assets'), out, { recursive: true }),
  ]);

  async function script(entry: string, target: string, exported?: string): Promise<void> {
    const { outputFiles = [] } = await bundle({
      entryPoints: [src(entry)],
      outfile: join(out, target),
      bundle: true,
      minify: true,
      format: 'iife',
      target: 'es2020',
      sourcemap: 'external',
      write: false,
      logLevel: 'warning',
      // The loader is a global of its own name, like everything that scripts loaded apart share.
      footer: exported ? { js: `var ${exported}=$${exported}.${exported};` } : {},
      globalName: exported ? `$${exported}` : undefined,
    });
    for (const file of outputFiles) {
      const map = file.path.endsWith('.map');
      await write(map ? join(relative(out, maps), basename(file.path)) : target, file.text);
    }
  }

  async function page(): Promise<string> {
    return (await readFile(src('page/index.html'), 'utf8')).replace('{{policy}}', contentPolicy());
  }

  async function write(path: string, content: string | Uint8Array | Promise<string>): Promise<void> {
    const target = join(out, path);
    await mkdir(dirname(target), { recursive: true });
    await writeFile(target, await content);
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await build();
