/*
 * Draws whole scenes as SVG strings by laying pieces over one another, so what comes later in a
 * string or array covers what came before. `street` paints the air that several scenes share and
 * hands back its chance already partly used, and those scenes go on drawing containers and figures
 * from it. Variation comes from chances started with a name, so the order of calls on a chance is
 * part of the picture: a draw added or moved can change everything drawn after it.
 */
import { box, type Chance, chanceFor, glow, glyph, ink, lit, round, svg } from './ink';
import { beam, containers, fence, fog, type Mood, moods, type Spot, sky, skyline, survivor } from './scene';

/** A group against the light, facing right or left. */
function squad(chance: Chance, spots: Spot[], light: string, facing: 'left' | 'right'): string {
  const rim = facing === 'right' ? 1.1 : -1.1;
  return spots
    .map(([x, foot, height]) => {
      // The name takes one draw from the shared chance for each spot, so figures of equal x and
      // height can still differ. Moving a spot or changing its height may give another figure, not
      // the same one elsewhere.
      const name = `${x}.${height}.${chance.whole(1, 99)}`;
      const body = (dx: number, fill: string) => survivor(chanceFor(name), x + dx, foot, height, fill);
      // A pale body 1.1 to the right goes down first and the dark one covers it, which leaves a
      // thin lit edge. Both start a new chance from the same name, because the edge fits only if
      // the two outlines are alike.
      const figure = body(Math.abs(rim), light) + body(0, '#090b0a');
      // `survivor` puts the cap's peak on the right and the bag on the left. Facing left is a
      // mirror about the figure's own x: a point at p lands on 2x - p, so the figure stays in its
      // place and its lit edge changes sides.
      return facing === 'right' ? figure : `<g transform="translate(${2 * x} 0) scale(-1 1)">${figure}</g>`;
    })
    .join('');
}

/** One silhouette in many places, its outline sent once. */
function many(name: string, spots: Spot[], light: string): string {
  // `currentColor` leaves the fill open, so each `use` below sets its own through `color`.
  const shape = glyph(name, { x: 0, y: 0, size: 50, fill: 'currentColor' });
  const figures = spots.map(([x, y, size], i) => {
    // The shape is drawn at size 50, so size / 50 is the scale: 34 gives 0.68 before rounding.
    // Dividing by 10 after `round` keeps one more decimal than `round` alone would.
    const scale = round(size / 5) / 10;
    // Index 1, 5 and so on keep the drawn direction; the others are mirrored by the negative x
    // scale. The offset of the light copy lies inside this transform, so it shrinks and flips with
    // the figure.
    const place = `translate(${round(x)} ${round(y)}) scale(${i % 4 === 1 ? scale : -scale} ${scale})`;
    return `<g transform="${place}"><use href="#${name}" x="1" y="-.8" color="${light}"/><use href="#${name}" color="#0a0f0b"/></g>`;
  });
  return `<defs><g id="${name}">${shape}</g></defs>${figures.join('')}`;
}

const WIDE = { width: 320, height: 120, ground: 106 };
const HALF = { width: 200, height: 110, ground: 98 };

const street = (
  name: string,
  mood: Mood,
  { width, height, ground }: typeof WIDE,
  far: string,
  near?: string,
) => {
  // A scene without `near` skips that skyline's draws as well, so adding one can change what the
  // caller draws afterwards.
  const chance = chanceFor(name);
  const air = [
    sky(width, height, mood, 0.64, 0.8),
    skyline(chance, { width, foot: ground, height: height * 0.74, fill: far, lights: 0 }),
    fog(chance, width, height / 2, height / 3, moods[mood].light, 0.25),
    near ? skyline(chance, { width, foot: ground, height: height * 0.46, fill: near }) : '',
    box(0, ground - 2, width, height - ground + 2, '#0a0d0b'),
  ].join('');
  return { air, chance };
};

export function outbreaks(): string {
  const { air } = street('street2', 'gain', WIDE, '#33422a', '#18211a');
  const torch = beam('torch', 158, 84, 322, 72, 30, '#fff3c4', 0.8);
  const walkers: Spot[] = [
    [226, 104, 34],
    [248, 107, 46],
    [272, 104, 38],
    [293, 111, 58],
    [316, 106, 44],
    [262, 114, 52],
  ];
  return svg(
    WIDE.width,
    WIDE.height,
    air +
      torch +
      many('shambling-zombie', walkers, '#c9e08a') +
      survivor(chanceFor('d'), 150, 113, 54, '#070b0a'),
  );
}

/** The same street for the job itself: below the ground there is room for the result, above it for the rest of the page. */
export function outbreakStreet(): string {
  // The name, the colours and the order of draws match `outbreaks`, but the roofs do not: a
  // building's width follows the skyline's height, so 190 here gives broader and fewer buildings
  // than 88.8 there. The survivor has a chance of its own, `d`, and keeps the same outline in both
  // pictures.
  const chance = chanceFor('street2');
  const [width, height, ground] = [320, 480, 366];
  return svg(
    width,
    height,
    [
      sky(width, height, 'gain', 0.64, 0.74),
      skyline(chance, { width, foot: ground, height: 190, fill: '#33422a', lights: 0 }),
      fog(chance, width, ground - 100, 70, moods.gain.light, 0.25),
      skyline(chance, { width, foot: ground, height: 84, fill: '#18211a' }),
      box(0, ground - 2, width, height - ground + 2, '#0a0d0b'),
      beam('torch', 54, ground - 24, 300, ground - 30, 44, '#fff3c4', 0.8),
      survivor(chanceFor('d'), 44, ground + 6, 62, '#070b0a'),
    ].join(''),
  );
}

/** One of those who come down that street. */
export const walker = (): string =>
  svg(
    100,
    100,
    lit('shambling-zombie', { x: 50, y: 99, size: 97, fill: '#0a0f0b', flip: true }, '#c9e08a', 1.6, -1.2),
  );

export function fights(): string {
  const { air, chance } = street('brawl', 'loss', WIDE, '#4a2118');
  const flare = `<defs>${glow('flare', [0, '#fff4d0'], [0.12, '#ffb070', 0.95], [0.4, '#ff5a34', 0.5], [1, '#ff5a34', 0])}</defs><circle cx="222" cy="100" r="56" fill="url(#flare)"/>`;
  // The flare at x 222 lies between the sides, ours reaching 190 and theirs starting at 256. Each
  // side has its lit edge towards it, which holds only while ours stand left of it and theirs
  // right.
  const ours: Spot[] = [
    [140, 108, 48],
    [172, 109, 52],
    [156, 114, 60],
    [190, 113, 57],
  ];
  const theirs: Spot[] = [
    [306, 108, 48],
    [274, 109, 53],
    [290, 114, 60],
    [256, 113, 56],
  ];
  return svg(
    WIDE.width,
    WIDE.height,
    air +
      containers(chance, 0, 106, 20, [3, 2]) +
      containers(chance, 246, 106, 20, [2, 2, 1]) +
      flare +
      squad(chance, ours, '#ff9a66', 'right') +
      squad(chance, theirs, '#ff9a66', 'left'),
  );
}

/** Something too large for the city it stands in. */
export function giant(
  shape = 'brute',
  mood: Mood = 'news',
  size: { width: number; height: number } = HALF,
): string {
  const { width, height } = size;
  // The upright measures hang on height, so a wider picture adds room at the sides without a
  // bigger giant. At 200 by 110 the ground is at 97.9.
  const ground = height * 0.89;
  // The name holds the shape but not the mood, so another mood recolours the same roofs.
  const chance = chanceFor(`giant${shape}`);
  const light = moods[mood].light;
  // On a door, words stand to the left. In a battle the sides may be cut off.
  const place = size === HALF ? 0.6 : 0.5;
  // `size === HALF` asks for that very object: an equal 200 by 110 passed in by a caller is
  // centred at 100, while the default gives 120.
  const x = width * place;
  // The order makes the depth. The giant's base lies at 0.98 of the height, below the ground line,
  // and the roofs and the ground are painted over its legs, so it seems to stand behind the city.
  return svg(
    width,
    height,
    [
      sky(width, height, mood, place, 0.8),
      beam(
        'left',
        x - height * 0.95,
        ground,
        x - height * 0.5,
        -height * 0.1,
        height * 0.17,
        '#eef6f2',
        0.45,
      ),
      beam(
        'right',
        x + height * 0.75,
        ground,
        x + height * 0.3,
        -height * 0.1,
        height * 0.17,
        '#eef6f2',
        0.45,
      ),
      lit(shape, { x, y: ground + height * 0.09, size: height * 0.95, fill: '#0b1416' }, light, 1.3, -1.2),
      skyline(chance, { width, foot: ground + 4, height: height * 0.4, fill: '#0a1112', lights: 0.05 }),
      glyph('helicopter', { x: x - height * 0.63, y: height * 0.57, size: height * 0.24, fill: '#05090a' }),
      box(0, ground, width, height - ground, '#070c0d'),
    ].join(''),
  );
}

export function faction(): string {
  const { air, chance } = street('banner', 'lamp', HALF, '#4d3818');
  // Feet must match the container tops. With foot 98 and size 18 the rows end at 80, 62 and 44, so
  // these guards stand on the second and third row.
  const guards: Spot[] = [
    [112, 44, 26],
    [150, 44, 27],
    [92, 62, 26],
    [174, 62, 28],
  ];
  return svg(
    HALF.width,
    HALF.height,
    air +
      containers(chance, 56, 98, 18, [4, 3, 2]) +
      lit('flying-flag', { x: 132, y: 46, size: 46, fill: '#0d0f0c' }, '#ffcf73', 1, -0.8) +
      squad(chance, guards, '#ffcf73', 'right'),
  );
}

/** The same camp with hardly anybody on it: somebody new has just climbed up. */
export function factionGate(): string {
  // The same name, the same street and the same `containers` arguments give the same stack as in
  // `faction`. A change to one of these calls has to be made in both for the camp to stay the
  // same.
  const { air, chance } = street('banner', 'lamp', HALF, '#4d3818');
  const newcomer: Spot = [98, 62, 34];
  return svg(
    HALF.width,
    HALF.height,
    air +
      containers(chance, 56, 98, 18, [4, 3, 2]) +
      lit('flying-flag', { x: 150, y: 46, size: 46, fill: '#0d0f0c' }, '#ffcf73', 1, -0.8) +
      squad(chance, [newcomer], '#ffcf73', 'right'),
  );
}

/** Two camps, and nothing between them. */
export function factionWar(): string {
  // Both stacks reach 62 with their second row, where the figures stand. The left one's bottom row
  // ends near 112 and the right one's starts at 136, which leaves the open ground between.
  const { air, chance } = street('war', 'loss', HALF, '#4a2118');
  const flag = (x: number) => lit('flying-flag', { x, y: 46, size: 38, fill: '#0d0b0a' }, '#ff9a66', 1, -0.8);
  const ours: Spot[] = [
    [92, 62, 28],
    [106, 62, 30],
  ];
  const theirs: Spot[] = [
    [160, 62, 30],
    [146, 62, 28],
  ];
  return svg(
    HALF.width,
    HALF.height,
    air +
      containers(chance, 30, 98, 18, [2, 2, 1]) +
      containers(chance, 136, 98, 18, [2, 2, 1]) +
      flag(66) +
      flag(182) +
      squad(chance, ours, '#ff9a66', 'right') +
      squad(chance, theirs, '#ff9a66', 'left'),
  );
}

/** Any other corner of the zone, as a ground for something in front of it. */
export function place(name: string, mood: Mood, width: number, height: number): string {
  const chance = chanceFor(name);
  const ground = height * 0.72;
  // Items are evaluated in order: the sun takes the first draw, then the far roofs, fog, near
  // roofs, and the tower with its side. A tower at 0.16 or 0.84 of the width keeps the middle
  // free.
  return svg(
    width,
    height,
    [
      sky(width, height, mood, chance.between(0.3, 0.7), 0.7),
      skyline(chance, { width, foot: ground, height: height * 0.4, fill: moods[mood].haze, lights: 0 }),
      fog(chance, width, ground - height * 0.25, height * 0.2, moods[mood].light, 0.2),
      skyline(chance, { width, foot: ground, height: height * 0.24, fill: '#10150f', lights: 0.01 }),
      glyph(chance.pick(['watchtower', 'radio-tower', 'water-tower', 'cargo-crane']), {
        x: width * chance.pick([0.16, 0.84]),
        y: ground + 2,
        size: height * 0.34,
        fill: '#0a0e0d',
      }),
      box(0, ground, width, height - ground, '#0a0e0d'),
      fence(width, ground + height * 0.02, height * 0.06, '#050808', height * 0.1),
    ].join(''),
  );
}

/** One against all, under the floodlights. */
export function arena(): string {
  const { air, chance } = street('arena', 'loss', WIDE, '#3c1a14');
  const crowd: Spot[] = [];
  // Feet fall between 119 and 125, around the lower edge at 120, so the crowd is in front and
  // partly cut off. The loop gives 25 people, from x 4 to 316, and takes its draws before the
  // first of them is drawn.
  for (let x = 4; x < 324; x += 13) crowd.push([x, 122 + chance.between(-3, 3), chance.between(26, 34)]);
  return svg(
    WIDE.width,
    WIDE.height,
    air +
      fence(WIDE.width, 104, 44, '#1a0d0a', 30) +
      beam('one', 120, -8, 226, 108, 34, ink.hot, 0.75) +
      beam('two', 318, -8, 222, 108, 34, ink.hot, 0.75) +
      `<ellipse cx="224" cy="106" rx="42" ry="6" fill="${ink.hot}" opacity=".7"/>` +
      survivor(chanceFor('champion2'), 224, 107, 62, '#0a0807') +
      crowd.map(([x, foot, height]) => survivor(chance, x, foot, height, '#060606')).join(''),
  );
}

/** Many come down, one goes home. */
export function drop(): string {
  const { air, chance } = street('drop', 'news', WIDE, '#21404f', '#0e1a20');
  // Steps of 23 with a shift of at most 8 either way keep the nine in order from left to right,
  // though their canopies may overlap.
  const jumpers = Array.from({ length: 9 }, (_, i): Spot => {
    return [120 + i * 23 + chance.between(-8, 8), chance.between(40, 84), chance.between(14, 46)];
  });
  return svg(WIDE.width, WIDE.height, air + many('parachute', jumpers, '#9ad6f2'));
}
