/*
 * Draws the pictures for the minigames: single locker doors, the large scene of a ship arriving at
 * night, and three small corners with lockers, cards and tins. Each builds strings of shapes and
 * stacks them in painting order, with later shapes over earlier ones. The small corners share one
 * backdrop and differ in seed, mood and what stands in front. Scattered details come from seeded
 * chance, so a picture is the same on every call.
 */
import { box, chanceFor, downwards, glow, glyph, ink, lit, round, svg } from './ink';
import { beam, containers, fence, fog, type Mood, moods, sky, skyline, survivor } from './scene';

/**
 * Light, face and edge of each paint, in that order; both the single doors and the row of lockers
 * unpack them so.
 */
const PAINTS = [
  ['#5f7a73', '#33473f', '#1a2724'],
  ['#9a5b34', '#5d3219', '#2c1609'],
  ['#4f6d86', '#2a4055', '#12202c'],
  ['#8d8251', '#565031', '#282413'],
] as const;
/**
 * As many as there are paints, so a door's paint and mark go together: door 5 has those of door 1
 * and differs in its scratches. A fifth mark would break up these pairs.
 */
const MARKS = ['wooden-crate', 'anchor', 'candle-light', 'wolf-head'];

/** A locker's door, with its vents and whatever somebody has sprayed on it. */
export function locker(number: number): string {
  // Doors count from 1. Number 0 would look at index -1, find nothing and throw while unpacking.
  const [light, face, edge] = PAINTS[(number - 1) % PAINTS.length]!;
  const chance = chanceFor(`locker${number}`);
  const vents = [20, 29, 38].map((y) => box(40, y, 70, 4, edge)).join('');
  let scratches = '';
  for (let i = 0; i < 14; i++) {
    const x = chance.between(8, 140);
    const y = chance.between(8, 118);
    // A scratch starts on the door and runs up to 9 to either side but at least 2 down, so none is
    // level.
    scratches += `M${round(x)} ${round(y)}l${round(chance.between(-9, 9))} ${round(chance.between(2, 8))}`;
  }
  return svg(
    150,
    126,
    `<defs>${downwards('face', [0, light], [0.5, face], [1, edge])}</defs>` +
      box(0, 0, 150, 126, 'url(#face)') +
      box(2, 2, 146, 122, 'none', ` stroke="#fff" stroke-opacity=".22" stroke-width="2"`) +
      box(7, 7, 136, 112, 'none', ` stroke="${edge}" stroke-width="2"`) +
      vents +
      glyph(MARKS[(number - 1) % MARKS.length]!, { x: 75, y: 112, size: 62, fill: edge }) +
      `<path d="${scratches}" stroke="#fff" stroke-opacity=".16" stroke-width="1.4" fill="none"/>` +
      box(127, 58, 8, 24, edge) +
      box(128, 58, 5, 20, '#d8d3c0'),
  );
}

/** What the doors hide: the night on which the relief ship came. */
export function longNight(): string {
  // The sea is the waterline, and the ship, its windows, the skyline, the fog and the glitter are
  // all placed from it.
  const [width, height, sea] = [881, 588, 430];
  // One stream for most of the scene, drawn in the order in which the code runs, not in which it
  // is painted. Stars, flares, ship, glitter and quay take theirs first; the skyline and the fog
  // are called in the list at the end. One star more changes everything after it.
  const chance = chanceFor('ship');
  let stars = '';
  for (let i = 0; i < 90; i++) {
    stars += `M${round(chance.between(0, width))} ${round(chance.between(0, 250))}h1.6v1.6h-1.6z`;
  }
  const flares = [
    [210, 120, ink.loss],
    [432, 74, ink.hot],
    [668, 132, ink.gain],
  ] as const;
  const flare = flares
    .map(([x, y, colour], i) => {
      let rays = '';
      for (let ray = 0; ray < 22; ray++) {
        // The 22 rays share the full circle evenly, about 16 degrees apart; only their length is
        // left to chance.
        const turn = (ray / 22) * 2 * Math.PI;
        const far = chance.between(42, 84);
        // A ray begins 9 from the middle, so the core stays clear, and its far end is 6 lower than
        // a straight ray's, which makes the burst sag.
        rays += `M${round(x + Math.cos(turn) * 9)} ${round(y + Math.sin(turn) * 9)}L${round(x + Math.cos(turn) * far)} ${round(y + Math.sin(turn) * far + 6)}`;
      }
      // The gradient's id carries the index, because ids hold for the whole picture: with a common
      // one, all three flares would take the same colour.
      return (
        `<defs>${glow(`flare${i}`, [0, '#fff', 0.9], [0.12, colour, 0.7], [1, colour, 0])}</defs>` +
        `<circle cx="${x}" cy="${y}" r="120" fill="url(#flare${i})"/>` +
        `<path d="${rays}" stroke="${colour}" stroke-width="2.4" stroke-linecap="round" stroke-dasharray="10 5"/>`
      );
    })
    .join('');
  // The hull's outline starts 12 below the waterline and climbs to a deck 62 above it. Its steps
  // to the right add up to 462, the length of the bright line along the deck. The containers start
  // at x 480, where the tall superstructure ends.
  const ship =
    `<path d="M236 ${sea + 12}l-42-74h98v-34h40v34h30v-58h66v-26h22v26h30v58h176l-46 74z" fill="#0b1317"/>` +
    containers(chance, 480, sea - 62, 17, [3, 2], 0.2) +
    `<path d="M194 ${sea - 62}h462" stroke="${ink.hot}" stroke-opacity=".7" stroke-width="2"/>`;
  let windows = '';
  // Six columns and three rows. They have to stay on the superstructure, which spans x 362 to 480
  // and reaches 120 above the sea; move one and the other must follow.
  for (let x = 374; x < 464; x += 15)
    for (let y = sea - 108; y < sea - 70; y += 14) windows += box(x, y, 8, 6, ink.hot);
  let glitter = '';
  for (let i = 0; i < 70; i++) {
    const y = chance.between(sea + 14, 520);
    glitter += `M${round(chance.between(180, 700))} ${round(y)}h${round(chance.between(10, 52))}`;
  }
  // People stand 38 apart and stray by up to 9, so neighbours are between 20 and 56 apart. Feet
  // fall between 584 and 598 in a picture 588 high, so some are cut off, as in a crowd close by.
  const quay = Array.from({ length: 24 }, (_, i) => {
    const x = 14 + i * 38 + chance.between(-9, 9);
    const tall = chance.between(74, 104);
    const foot = 588 + chance.between(-4, 10);
    return (
      survivor(chance, x + 1.4, foot, tall, '#ffcf73') +
      survivor(chanceFor(`crowd${i}`), x, foot, tall, '#07090a')
    );
  }).join('');
  return svg(
    width,
    height,
    [
      sky(width, height, 'news', 0.5, 0.73),
      `<path d="${stars}" fill="#fff" opacity=".7"/>`,
      flare,
      skyline(chance, { width, foot: sea + 6, height: 120, fill: '#17303b', lights: 0.02 }),
      box(0, sea, width, height - sea, '#0c2029'),
      `<path d="${glitter}" stroke="${ink.hot}" stroke-opacity=".5" stroke-width="2.5"/>`,
      beam('bow', 664, sea - 60, 900, sea - 180, 60, ink.hot, 0.6),
      ship,
      windows,
      fog(chance, width, sea - 10, 60, '#9ad6f2', 0.2),
      box(0, 560, width, 28, '#07090a'),
      quay,
    ].join(''),
  );
}

/**
 * Shared by the backdrop and by the tins' fence, which must span the same width.
 */
const WIDE = { width: 320, height: 110 };

/** A corner of the station where people pass the time. */
function corner(name: string, mood: Mood, front: string): string {
  // The name is the seed, so renaming a corner changes its skyline and fog. The front is painted
  // last, over the dark floor that starts at 96.
  const { width, height } = WIDE;
  const chance = chanceFor(name);
  return svg(
    width,
    height,
    [
      sky(width, height, mood, 0.62, 0.8),
      skyline(chance, { width, foot: 98, height: 60, fill: moods[mood].haze, lights: 0.01 }),
      fog(chance, width, 50, 40, moods[mood].light, 0.2),
      box(0, 96, width, 14, '#0a0d0b'),
      front,
    ].join(''),
  );
}

export const lockerRow = (): string => {
  // Seven doors of 35 at every 38 leave gaps of 3; the last one ends at 309 of 320.
  const doors = Array.from({ length: 7 }, (_, i) => {
    const [light, face, edge] = PAINTS[i % PAINTS.length]!;
    const x = 46 + i * 38;
    // The fourth is the open one: a bright inside with a present, and its door swung 15 to the
    // left. Doors are painted from left to right, so it covers part of the third.
    const open = i === 3;
    return (
      box(x, 16, 35, 82, open ? '#ffe2a0' : face) +
      (open
        ? `<path d="M${x} 16l-15 7v82l15-7z" fill="${edge}"/>${glyph('present', { x: x + 18, y: 94, size: 30, fill: '#5a2f08' })}`
        : box(x, 16, 35, 3, light) +
          box(x + 8, 27, 19, 2, edge) +
          box(x + 8, 32, 19, 2, edge) +
          box(x + 28, 54, 3, 10, '#d8d3c0'))
    );
  }).join('');
  // Centred on 177, the middle of the open locker at 160 to 195. It is painted after the doors, so
  // its light also falls on those beside it. If another door opens, this has to move along.
  const shine = `<defs>${glow('shine', [0, '#fff4d0', 0.9], [0.4, ink.lamp, 0.4], [1, ink.lamp, 0])}</defs><circle cx="177" cy="58" r="70" fill="url(#shine)"/>`;
  return corner('lockers', 'lamp', doors + shine);
};

/**
 * The card is drawn around the origin, 38 by 54, so x and y are its middle and it turns about that
 * point.
 */
const paper = (x: number, y: number, turn: number, symbol: string, suit: string, colour: string): string =>
  `<g transform="translate(${x} ${y}) rotate(${turn})">${box(-19, -27, 38, 54, '#f3e9cb', ' rx="3" stroke="#2a2116" stroke-width="1"')}` +
  `${glyph(suit, { x: 0, y: 16, size: 26, fill: colour })}<text x="-14" y="-13" font-family="sans-serif" font-weight="700" font-size="13" fill="${colour}">${symbol}</text></g>`;

/**
 * The table goes first, then the cards and three chips. Each chip lies 5 higher than the one
 * before, at 84, 79 and 74, and a little to the side, so the pile looks stacked by hand.
 */
export const cardCorner = (): string =>
  corner(
    'cards',
    'loss',
    box(60, 84, 236, 26, '#20322b') +
      box(60, 84, 236, 2, '#7fa08f') +
      paper(150, 60, -9, 'K', 'hearts', '#a8281a') +
      paper(206, 58, 8, 'A', 'spades', '#17130c') +
      [250, 256, 252]
        .map(
          (x, i) =>
            `<ellipse cx="${x}" cy="${84 - i * 5}" rx="13" ry="4" fill="${i % 2 ? '#3b93bd' : '#ffb02b'}" stroke="#17130c"/>`,
        )
        .join(''),
  );

/**
 * The cans stand 40 apart from x 120, with feet at 70 on a board that starts at 68. The third is
 * in the air: its foot is at 56 and it is tilted by 48 degrees about a point at its own x.
 */
export const tinRow = (): string =>
  corner(
    'tins',
    'gain',
    fence(WIDE.width, 98, 26, '#0a120d', 40) +
      box(96, 68, 200, 5, '#54381f') +
      ['opened-food-can', 'oil-can', 'soda-can', 'opened-food-can', 'jerrycan']
        .map((can, i) =>
          i === 2
            ? `<g transform="rotate(48 ${120 + i * 40} 52)">${lit(can, { x: 120 + i * 40, y: 56, size: 30, fill: '#1b2416' }, '#ffe2a0', 1, -1)}</g>`
            : lit(can, { x: 120 + i * 40, y: 70, size: 30, fill: '#1b2416' }, '#c9e08a', 1, -1),
        )
        .join('') +
      survivor(chanceFor('marksman'), 40, 104, 70, '#070b0a'),
  );
