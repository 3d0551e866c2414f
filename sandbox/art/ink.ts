/*
 * Makes the pieces of SVG, as strings, that pictures are put together from: frames, boxes,
 * gradients and icon silhouettes. An icon's body comes from the game-icons set, gets its colour by
 * having currentColor replaced or removed, and is put in place by one shared transform. Beside
 * them is a seeded source of chance, whose draws depend on the name and on how many came before.
 */
import { createRequire } from 'node:module';

/**
 * Read synchronously and once, as the module loads; without the package, the import of this module
 * fails.
 */
const { icons } = createRequire(import.meta.url)('@iconify-json/game-icons/icons.json') as {
  icons: Record<string, { body: string }>;
};

/** The game's palette, as the pictures use it. */
export const ink = {
  night: '#070b0b',
  steel: '#2a3836',
  edge: '#6d817a',
  bone: '#f1e8d2',
  paper: '#eadebb',
  lamp: '#ffb02b',
  hot: '#ffe2a0',
  rust: '#8a4526',
  gain: '#7fb93a',
  loss: '#cf3f2a',
  news: '#3b93bd',
};

/** Chance that falls the same way for the same name, so that every player and item looks like itself. */
export function chanceFor(name: string) {
  // The name is folded into 32 bits letter by letter, so 'ab' and 'ba' start differently.
  // Math.imul keeps the product exact where a plain one would lose low bits.
  let state = 2166136261;
  for (const letter of name) state = Math.imul(state ^ letter.charCodeAt(0), 16777619);
  const next = () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    // The shift by 0 makes the number unsigned, and dividing by 2 to the 32nd gives 0 up to, but
    // never, 1. That keeps pick inside its list.
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
  return {
    between: (low: number, high: number) => low + next() * (high - low),
    // Both ends can come up: for 1 to 3, a draw of 0.99 gives 1 + 2.97, which is floored to 3.
    whole: (low: number, high: number) => Math.floor(low + next() * (high - low + 1)),
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
    happens: (share: number) => next() < share,
  };
}

export type Chance = ReturnType<typeof chanceFor>;

export const round = (value: number): number => Math.round(value * 10) / 10;

export const svg = (width: number, height: number, body: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice">${body}</svg>`;

interface Place {
  x: number;
  y: number;
  size: number;
  fill: string;
  flip?: boolean;
  turn?: number;
  opacity?: number;
}

export const hasGlyph = (name: string): boolean => name in icons;

/**
 * Read from the right: the 512-unit icon is centred on the origin, scaled, mirrored if asked,
 * turned about its middle and then moved. Size 92 gives a scale of 0.18.
 */
const move = ({ x, y, size, flip, turn = 0 }: Place): string => {
  const scale = Math.round((size / 512) * 1000) / 1000;
  return `translate(${round(x)} ${round(y - size / 2)}) rotate(${turn}) scale(${flip ? -scale : scale} ${scale}) translate(-256 -256)`;
};

/**
 * An unknown name gives an empty body, so the picture lacks that icon but nothing throws.
 */
const body = (name: string): string => icons[name]?.body ?? '';

/** A silhouette of the icon set; x and y are its middle and its foot. */
export function glyph(name: string, place: Place): string {
  const faint = place.opacity === undefined ? '' : ` opacity="${place.opacity}"`;
  return `<g transform="${move(place)}"${faint}>${body(name).replaceAll('currentColor', place.fill)}</g>`;
}

/** A silhouette with light from behind along one edge. */
export function lit(name: string, place: Place, light: string, dx = -1.5, dy = -1): string {
  // The shift is applied inside the scaled group, so it is first stretched into the icon's units:
  // at size 64, 1.5 becomes 12. A flipped icon mirrors the shift as well, hence the changed sign,
  // which keeps the light on the same side.
  const unit = 512 / place.size;
  // The icon's own fill is taken out so that both copies inherit theirs, the light one from its
  // group and the front one from the use element. The id is the icon's name; if an icon appears
  // twice in a picture, both ids hold the same shape.
  return (
    `<g transform="${move(place)}"><g fill="${light}" transform="translate(${round((place.flip ? -dx : dx) * unit)} ${round(dy * unit)})">` +
    `<g id="${name}">${body(name).replaceAll(' fill="currentColor"', '').replaceAll('fill="currentColor" ', '')}</g></g><use href="#${name}" fill="${place.fill}"/></g>`
  );
}

export const stops = (...colours: [at: number, colour: string, opacity?: number][]): string =>
  colours
    .map(
      ([at, colour, opacity]) =>
        `<stop offset="${at}" stop-color="${colour}"${opacity === undefined ? '' : ` stop-opacity="${opacity}"`}/>`,
    )
    .join('');

export const downwards = (id: string, ...colours: Parameters<typeof stops>): string =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${stops(...colours)}</linearGradient>`;

export const glow = (id: string, ...colours: Parameters<typeof stops>): string =>
  `<radialGradient id="${id}">${stops(...colours)}</radialGradient>`;

/**
 * Further attributes go in as they are, right after the last quote, so they must begin with a
 * space.
 */
export const box = (x: number, y: number, width: number, height: number, fill: string, more = ''): string =>
  `<rect x="${round(x)}" y="${round(y)}" width="${round(width)}" height="${round(height)}" fill="${fill}"${more}/>`;
