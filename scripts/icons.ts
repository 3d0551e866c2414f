import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import own from '../src/styles/own_icons.json' with { type: 'json' };
import { filesBelow } from './tree';

const load = createRequire(import.meta.url);
const drawn: Record<string, { body: string }> = load('@iconify-json/game-icons/icons.json').icons;

/** Outlines in a square of this size. */
const SIZE = 512;
export const outlines = new Map(Object.entries<string>(own));
for (const [name, { body }] of Object.entries(drawn)) outlines.set(name, / d="([^"]+)"/.exec(body)![1]!);

/** What is read out for those that stand before a figure without a word. */
const SPOKEN: Record<string, string> = {
  'battle-axe': 'Attack',
  'crossed-swords': 'Attack',
  shield: 'Defense',
};

interface Letter {
  name: string;
  code: string;
}

/**
 * The icons that a template, a style or a script names as `icon-<name>`, as letters of a font. Were each a picture,
 * the browser would set up a document for each: more work than all other styles of a screen.
 */
export async function iconStyles(...folders: string[]): Promise<string> {
  const names = new Set<string>();
  const files = await Promise.all(folders.map((folder) => filesBelow(folder, '.html', '.css', '.ts')));
  for (const file of files.flat()) {
    for (const [, name = ''] of (await readFile(file, 'utf8')).matchAll(
      /\bicon-([a-z0-9]+(?:-[a-z0-9]+)*)/g,
    )) {
      if (outlines.has(name)) names.add(name);
    }
  }
  const letters = [...names].sort().map((name, index) => ({ name, code: (0xe000 + index).toString(16) }));
  const values = letters.map(({ name, code }) => {
    const says = name in SPOKEN ? `--says-${name}` : '--unspoken';
    return `--icon-${name}: "\\${code}" var(${says});`;
  });
  const spoken = Object.entries(SPOKEN);
  return `
    @font-face { font-family: icons; src: url("data:font/ttf;base64,${font(letters)}"); }
    /* Where browsers can be told so, nobody hears a letter that means nothing. */
    :root { --unspoken: ; ${spoken.map(([name]) => `--says-${name}: ;`).join('')} ${values.join('')} }
    @supports (content: "" / "") {
      :root { --unspoken: / ""; ${spoken.map(([name, word]) => `--says-${name}: / "${word}";`).join('')} }
    }
    ${letters.map(({ name }) => `.icon-${name} { --icon: var(--icon-${name}); }`).join('\n')}`;
}

function font(letters: Letter[]): string {
  const glyphs = letters.map(({ name, code }) => {
    // In fonts, up is up.
    const outline = svgpath(outlines.get(name)!).scale(1, -1).translate(0, SIZE).abs().round(0);
    return `<glyph unicode="&#x${code};" d="${outline}"/>`;
  });
  const face = `<font-face font-family="icons" units-per-em="${SIZE}" ascent="${SIZE}" descent="0"/>`;
  const svg = `<svg><defs><font horiz-adv-x="${SIZE}">${face}${glyphs.join('')}</font></defs></svg>`;
  return Buffer.from(svg2ttf(svg, { ts: 0 }).buffer).toString('base64');
}
