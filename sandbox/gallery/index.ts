/**
 * Every piece and every finished template, drawn from the game's own styles, strings and templates:
 * `npx tsx sandbox/gallery`, then http://localhost:8080. A page reload shows the latest change.
 */
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { dirname, extname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { iconStyles } from '../../scripts/icons';
import { joinStrings } from '../../scripts/strings';
import { styles } from '../../scripts/styles';
import { joinTemplates } from '../../scripts/templates';
import { drawPicture } from '../pictures';
import { screens } from './screens';

const here = dirname(fileURLToPath(import.meta.url));
const root = join(here, '../..');
const src = join(root, 'src');
const port = Number(process.env.PORT ?? 8080);

const TYPES: Record<string, string> = {
  '': 'text/html',
  '.css': 'text/css',
  '.js': 'text/javascript',
  '.json': 'application/json',
  '.woff2': 'font/woff2',
};

const HEAD = `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=320">
<link rel="stylesheet" href="/styles/fonts.css"><link rel="stylesheet" href="/styles/all.min.css">
<link rel="stylesheet" href="/icons.css">`;

/** Each page at the size that the game is designed for, and on a modern phone. */
const overview = () =>
  ['pieces', ...Object.keys(screens)]
    .map(
      (name) => `<h2 id="${name}"><a href="/${name}">${name}</a></h2>
      <iframe src="/${name}" width="320" height="568" loading="lazy"></iframe>
      <iframe src="/${name}" width="390" height="844" loading="lazy"></iframe>`,
    )
    .join('');

async function script(): Promise<string> {
  const entryPoints = [join(here, 'page.ts')];
  const { outputFiles } = await build({ entryPoints, bundle: true, format: 'esm', write: false });
  return outputFiles[0]!.text;
}

async function texts(): Promise<string> {
  const blocks = (await joinTemplates(src)).matchAll(/id="(\w+)">([\s\S]*?)<\/script>/g);
  const templates = Object.fromEntries([...blocks].map(([, id, text]) => [id, text]));
  return JSON.stringify({ templates, language: await joinStrings(src) });
}

type Body = string | Uint8Array | undefined;

/** The overview asks for the same files fifty times at once; what was made a moment ago will do. */
const made = new Map<string, Promise<Body>>();

function answerOnce(name: string): Promise<Body> {
  const answered = made.get(name) ?? answer(name);
  if (!made.has(name)) setTimeout(() => made.delete(name), 2000);
  made.set(name, answered);
  return answered;
}

async function answer(name: string): Promise<Body> {
  if (name === '') return `<!doctype html><meta charset="utf-8"><title>Gallery</title>${overview()}`;
  if (name === 'pieces') return HEAD + (await readFile(join(here, 'pieces.html'), 'utf8'));
  if (name in screens) return `${HEAD}<body><script type="module" src="/gallery.js"></script>`;
  if (name === 'gallery.js') return script();
  if (name === 'texts.json') return texts();
  if (name === 'icons.css') return iconStyles(src, here);
  if (name.startsWith('images/')) return readFile(join(src, 'assets', name));
  if (name.startsWith('cdn/')) return drawPicture(name.slice(4));
  return (await styles(root)).find((file) => file.path === name)?.contents;
}

createServer(async (request, response) => {
  const name = decodeURIComponent(new URL(request.url ?? '/', 'http://gallery').pathname).slice(1);
  try {
    const body = await answerOnce(name);
    const type = TYPES[extname(name)] ?? 'image/svg+xml';
    response.writeHead(body === undefined ? 404 : 200, { 'content-type': type }).end(body);
  } catch (error) {
    response.writeHead(500, { 'content-type': 'text/plain' }).end(String(error));
  }
}).listen(port, () => console.log(`Gallery: http://localhost:${port}`));
