/**
 * Every piece and every finished template, drawn from the game's own styles, strings and templates:
 * `npx tsx sandbox/gallery`, then http://localhost:8080. A page reload shows the latest change.
 */
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { dirname, extname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { iconStyles } from '../../scripts/icons';
import { styles } from '../../scripts/styles';
import { drawPicture } from '../pictures';
import { openTemplates } from './render';
import { screens } from './screens';

const here = dirname(fileURLToPath(import.meta.url));
const root = join(here, '../..');
const port = Number(process.env.PORT ?? 8080);

const TYPES: Record<string, string> = { '.css': 'text/css', '.svg': 'image/svg+xml', '.woff2': 'font/woff2' };

const page = async (body: string) => `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=320"><title>Morvaine</title>
<link rel="stylesheet" href="/styles/fonts.css"><link rel="stylesheet" href="/styles/all.min.css"><style>${await iconStyles(here)}</style><body>${body}`;

const overview = () =>
  ['pieces', ...Object.keys(screens)]
    .map(
      (name) => `<h2 id="${name}"><a href="/${name}">${name}</a></h2>
      <iframe src="/${name}" width="320" height="568"></iframe> <iframe src="/${name}" width="390" height="844"></iframe>`,
    )
    .join('');

async function answer(path: string): Promise<{ type: string; body: string | Uint8Array } | undefined> {
  const name = path.slice(1);
  const html = (body: string) => ({ type: 'text/html', body });
  if (name === '') return html(`<!doctype html><meta charset="utf-8"><title>Gallery</title>${overview()}`);
  if (name === 'pieces') return html(await page(await readFile(join(here, 'pieces.html'), 'utf8')));
  const screen = screens[name];
  if (screen) return html(await page(screen(await openTemplates(join(root, 'src')))));

  const type = TYPES[extname(name)] ?? 'image/svg+xml';
  if (name.startsWith('images/')) return { type, body: await readFile(join(root, 'src/assets', name)) };
  if (name.startsWith('cdn/')) return { type: 'image/svg+xml', body: drawPicture(name.slice(4)) ?? '' };
  const file = (await styles(root)).find((style) => style.path === name);
  return file && { type, body: file.contents };
}

createServer(async (request, response) => {
  try {
    const found = await answer(decodeURIComponent(new URL(request.url ?? '/', 'http://gallery').pathname));
    response.writeHead(found ? 200 : 404, { 'content-type': found?.type ?? 'text/plain' }).end(found?.body);
  } catch (error) {
    response.writeHead(500, { 'content-type': 'text/plain' }).end(String(error));
  }
}).listen(port, () => console.log(`Gallery: http://localhost:${port}`));
