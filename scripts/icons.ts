import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { filesBelow } from './tree';

interface IconSet {
  icons: Record<string, { body: string }>;
}

const load = createRequire(import.meta.url);

/** One mask for each icon that a template, a style or a script names as `icon-<name>`. */
export async function iconStyles(folder: string): Promise<string> {
  const { icons } = load('@iconify-json/game-icons/icons.json') as IconSet;
  const names = new Set<string>();
  for (const file of await filesBelow(folder, '.html', '.css', '.ts')) {
    for (const [, name = ''] of (await readFile(file, 'utf8')).matchAll(
      /\bicon-([a-z0-9]+(?:-[a-z0-9]+)*)/g,
    )) {
      if (icons[name]) names.add(name);
    }
  }
  return [...names]
    .sort()
    .map((name) => rule(name, icons[name]!.body))
    .join('\n');
}

function rule(name: string, body: string): string {
  // A mask needs the shape alone. Within a quoted address few signs have to be escaped.
  const shape = body
    .replace(/ ?fill="currentColor"/g, '')
    .replace(/"/g, "'")
    .replace(/%/g, '%25')
    .replace(/#/g, '%23');
  const svg = `<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 512 512'>${shape}</svg>`;
  return `.icon-${name}{--icon:url("data:image/svg+xml,${svg}")}`;
}
