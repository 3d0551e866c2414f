/*
 * Draws the things a player owns or gathers: emblems, coins, flags, items on a shelf, empty slots
 * and painted words. Colours come from small tables of three shades, and metal surfaces refer to a
 * gradient that the picture itself must define. What an item looks like follows from its name, by
 * a matching icon or by seeded chance. Pictures with lettering carry their font inside them.
 */
import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { box, type Chance, chanceFor, downwards, glow, glyph, hasGlyph, ink, lit, svg } from './ink';

/**
 * Light, face and edge, in that order. The gradient runs through them from top to bottom, and
 * discs and flags also use them singly.
 */
const METALS = {
  lamp: ['#ffe3a0', '#ffb02b', '#9c5406'],
  bone: ['#fffaf0', '#d8cdb0', '#6d6450'],
  gain: ['#d5f2a0', '#86bd42', '#2e5411'],
  loss: ['#ffc0ac', '#d5452f', '#5a120a'],
  news: ['#d2f0ff', '#56acd3', '#0f405c'],
  steel: ['#c6d3cd', '#7d9089', '#25322f'],
} as const;

export type Metal = keyof typeof METALS;

/**
 * The id is the same for every metal, so a picture should hold one such gradient, and shapes that
 * use url(#metal) need it in the same picture.
 */
const metal = (name: Metal): string => {
  const [light, face, edge] = METALS[name];
  return `<defs>${downwards('metal', [0, light], [0.5, face], [1, edge])}</defs>`;
};

/** A thing cut from painted metal, on no ground. */
export const emblem = (name: string, colour: Metal = 'bone'): string =>
  svg(
    150,
    150,
    metal(colour) + lit(name, { x: 75, y: 136, size: 132, fill: 'url(#metal)' }, METALS[colour][2], 0, 4),
  );

/**
 * Relies on a metal of the same colour being defined in the picture. A disc of the edge's colour,
 * 0.12 of the radius lower, gives the thickness. The stamp is as tall as the radius and has its
 * foot half a radius below the middle, so it sits centred.
 */
const disc = (x: number, y: number, r: number, colour: Metal, stamp: string): string => {
  const [light, face, edge] = METALS[colour];
  return (
    `<circle cx="${x}" cy="${y + r * 0.12}" r="${r}" fill="${edge}"/><circle cx="${x}" cy="${y}" r="${r}" fill="url(#metal)"/>` +
    `<circle cx="${x}" cy="${y}" r="${r * 0.76}" fill="${face}" stroke="${edge}" stroke-width="${r * 0.05}"/>` +
    `<circle cx="${x}" cy="${y}" r="${r * 0.88}" fill="none" stroke="${light}" stroke-width="${r * 0.07}" stroke-dasharray="${r * 0.09} ${r * 0.14}"/>` +
    glyph(stamp, { x, y: y + r * 0.5, size: r, fill: edge })
  );
};

/** The zone's money: tokens stamped out of whatever metal there was. */
export const token = (stamp = 'wooden-crate', colour: Metal = 'lamp'): string =>
  svg(150, 150, metal(colour) + disc(75, 71, 66, colour, stamp));

export function tokens(count: number): string {
  const chance = chanceFor(`tokens${count}`);
  // Rows of three, filled from the bottom, each row 19 higher. With a radius of 26 the rows
  // overlap, and later tokens lie in front. Token index 4 is in the middle column at y 97. From
  // the sixteenth on, a row stands at y 21 and is cut off at the top.
  const places = Array.from({ length: count }, (_, i) => ({
    x: 75 + ((i % 3) - 1) * 34 + chance.between(-4, 4),
    y: 116 - Math.floor(i / 3) * 19,
  }));
  return svg(
    150,
    150,
    metal('lamp') + places.map(({ x, y }) => disc(x, y, 26, 'lamp', 'wooden-crate')).join(''),
  );
}

/**
 * Six cloths against twelve signs: as 12 is a multiple of 6, each sign keeps one cloth and there
 * are twelve different flags.
 */
const CLOTH = ['loss', 'news', 'gain', 'lamp', 'steel', 'bone'] as const;
const SIGNS = [
  'owl',
  'wolf-head',
  'candle-light',
  'anchor',
  'crossed-axes',
  'oak',
  'raven',
  'cat',
  'tower-flag',
  'bell-shield',
  'sunrise',
  'spiked-dragon-head',
];

/** What a faction gathers under. */
export function flag(number: number): string {
  // Numbers wrap around: flag 8 has cloth 2, gain, and sign 8, the tower-flag; flag 20 looks the
  // same.
  const [light, face, edge] = METALS[CLOTH[number % CLOTH.length]!];
  const cloth = `<path d="M0 0h150v150H0z" fill="${face}"/><path d="M0 0h150v22H0zM0 128h150v22H0z" fill="${edge}"/>`;
  return svg(
    150,
    150,
    cloth + glyph(SIGNS[number % SIGNS.length]!, { x: 75, y: 124, size: 98, fill: light }),
  );
}

/**
 * Icons to choose from when an item's name is no icon itself. The choice goes by position and
 * length, so adding or moving an entry changes the look of items already known. A name that the
 * icon set lacks would leave the shelf empty.
 */
export const KINDS = {
  weapon: [
    'machete',
    'spiked-bat',
    'fire-axe',
    'crowbar',
    'chainsaw',
    'crossbow',
    'pistol-gun',
    'sawed-off-shotgun',
    'machine-gun',
    'molotov',
    'bowie-knife',
    'sentry-gun',
  ],
  gear: [
    'kevlar-vest',
    'gas-mask',
    'riot-shield',
    'boots',
    'light-helm',
    'trench-body-armor',
    'backpack',
    'gloves',
    'full-motorcycle-helmet',
    'moncler-jacket',
  ],
  vehicle: [
    'jeep',
    'truck',
    'military-ambulance',
    'bus',
    'tow-truck',
    'apc',
    'battle-tank',
    'helicopter',
    'scooter',
    'police-car',
  ],
  consumable: [
    'syringe',
    'medicines',
    'first-aid-kit',
    'grenade',
    'water-flask',
    'canned-fish',
    'ammo-box',
    'battery-pack',
  ],
  land: [
    'warehouse',
    'greenhouse',
    'water-tower',
    'gas-pump',
    'bunker',
    'hospital',
    'factory',
    'radio-tower',
    'barracks-tent',
    'shop',
  ],
} as const;

/**
 * Light and dark of the shelf, then the rim that also lights the item's edge.
 */
const RARITY = [
  ['#39443f', '#151c1a', '#9fb0a8'],
  ['#3d5a26', '#141d0e', '#b9e07c'],
  ['#235672', '#0c1a22', '#8fd3f5'],
  ['#7a5216', '#21160a', '#ffc861'],
] as const;

/** An item on its shelf: common, issued, rare or one of a kind, by the colour of its light. */
export function item(name: string, kind?: keyof typeof KINDS): string {
  const chance = chanceFor(name);
  // The repeated numbers are the odds: of seven, three for the first row, two for the second and
  // one each for the others. This is the first draw, before the icon's, so an item keeps its
  // rarity whatever kind is passed.
  const [light, dark, rim] = RARITY[chance.pick([0, 0, 0, 1, 1, 2, 3])]!;
  return svg(
    150,
    150,
    `<defs>${glow('shelf', [0, light], [1, dark])}${downwards('metal', [0, '#f6efdc'], [0.6, '#b9b294'], [1, '#6b6650'])}</defs>` +
      box(0, 0, 150, 150, 'url(#shelf)') +
      box(0, 118, 150, 32, dark, ' opacity=".7"') +
      `<ellipse cx="75" cy="125" rx="54" ry="8" fill="#040706" opacity=".6"/>` +
      lit(itemGlyph(name, kind, chance), { x: 75, y: 130, size: 108, fill: 'url(#metal)' }, rim, 2, -1.5) +
      box(0, 0, 150, 150, 'none', ` stroke="${rim}" stroke-width="5" stroke-opacity=".7"`),
  );
}

/** A file that is called after an icon shows it; any other gets one of its kind. */
function itemGlyph(name: string, kind: keyof typeof KINDS | undefined, chance: Chance): string {
  // Brings a file's name into the icons' spelling and drops one ending: 'gas_mask_2' becomes
  // 'gas-mask' and 'truck3' becomes 'truck'. Of two endings only the last goes, so 'crowbar_big_2'
  // becomes 'crowbar-big' and gets an icon by chance.
  const called = name.replaceAll('_', '-').replace(/-?(\d+|small|sm|lg|big|part)$/, '');
  // Without a kind, one is drawn first and then an icon from it. Land is left out of that draw, so
  // it appears only when asked for.
  return hasGlyph(called)
    ? called
    : chance.pick(KINDS[kind ?? chance.pick(['weapon', 'gear', 'vehicle', 'consumable'] as const)]);
}

/** A slot with nothing in it yet. */
export const emptySlot = (name: string): string =>
  svg(
    150,
    150,
    box(0, 0, 150, 150, '#0d1413') +
      box(9, 9, 132, 132, 'none', ` stroke="${ink.edge}" stroke-width="4" stroke-dasharray="12 9"`) +
      glyph(name, { x: 75, y: 124, size: 98, fill: '#33423e' }),
  );

/**
 * The font goes in as base64, because an SVG shown as an image can't load other files. It is read
 * from disk on each call, and a missing package throws. The rule also centres all text on its x.
 */
const font = (): string => {
  const file = createRequire(import.meta.url).resolve(
    '@fontsource/saira-stencil-one/files/saira-stencil-one-latin-400-normal.woff2',
  );
  return `<style>@font-face{font-family:S;src:url(data:font/woff2;base64,${readFileSync(file, 'base64')})}text{font-family:S;text-anchor:middle}</style>`;
};

interface Words {
  width: number;
  height: number;
  colour?: Metal;
  ground?: string;
}

/** Lettering that a picture must bring along. */
export const words = (lines: string[], { width, height, colour = 'bone', ground = '' }: Words): string => {
  // The smaller of two limits wins: the height shared among the lines with 15 percent to spare, or
  // a width guessed from the longest line's count of letters. Two lines of up to 10 letters in 300
  // by 60 could be 43.5 by width but only about 26 by height.
  const size = Math.min(
    height / (lines.length * 1.15),
    (width * 1.45) / Math.max(...lines.map((line) => line.length)),
  );
  // The 0.86 brings the baseline down within its line, as SVG places text by the baseline. One
  // line of size 50 in a height of 60 sits at 30 + 50 * 0.36 = 48.
  const text = (dy: number, fill: string) =>
    lines
      .map(
        (line, i) =>
          `<text x="${width / 2}" y="${height / 2 + size * (i + 0.86 - lines.length / 2) + dy}" font-size="${size}" fill="${fill}">${line}</text>`,
      )
      .join('');
  // The dark copy, lower by 7 percent of the size, must come before the metal one to look like its
  // shadow; the ground lies under both.
  return svg(
    width,
    height,
    font() + metal(colour) + ground + text(size * 0.07, '#060a0a') + text(0, 'url(#metal)'),
  );
};

/** A painted corner that says how much is off or on top. */
export const corner = (percent: string, word: string, colour: string): string =>
  svg(
    120,
    120,
    `${font()}<path d="M0 0h120L0 120z" fill="${colour}"/><path d="M120 0 0 120" stroke="#fff" stroke-opacity=".5" stroke-width="3"/><g fill="#fff" transform="rotate(-45 42 42)"><text x="42" y="38" font-size="31">${percent}%</text><text x="42" y="57" font-size="19">${word}</text></g>`,
  );
