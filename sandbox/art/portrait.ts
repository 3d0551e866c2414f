/*
 * Turns a name into a face: `looksOf` draws a set of choices from a chance, `bust` lays the chosen
 * parts over one another, and `portrait` or `character` sets the result in a frame. The parts live
 * in tables of functions that take the looks and return SVG, all in the same 200 by 200
 * coordinates, so they fit together without being measured. The tables are also the lists that
 * `looksOf` picks from, so a new entry can turn up in portraits at once.
 */
import { box, type Chance, chanceFor, downwards, glow, ink, svg } from './ink';

/**
 * Each pair is the lit tone first, then the tone for the shaded side, the neck and the nose.
 */
const SKIN = [
  ['#f0c39b', '#b27a52'],
  ['#dfa67a', '#9b6440'],
  ['#c68a5c', '#84532f'],
  ['#a06a43', '#663f24'],
  ['#7d4f33', '#4c2d1b'],
  ['#5f3b28', '#382116'],
] as const;
const HAIR = ['#1b1512', '#33231a', '#5a3720', '#8a5a2a', '#a9a18f', '#7a2c18', '#c9a35a'];
const CLOTH = ['#3f4f3a', '#37474f', '#6a4526', '#5b2a20', '#4a4a42', '#2c3b3a', '#77622f', '#7b3b1f'];
const WALLS = [
  ['#2f4a46', '#14211f'],
  ['#5a4320', '#211a10'],
  ['#4a261d', '#1b100d'],
  ['#264757', '#0f1b21'],
  ['#3f4f2c', '#171d11'],
  ['#4c4a40', '#1b1b17'],
] as const;

export interface Looks {
  skin: readonly [string, string];
  hair: string;
  cloth: string;
  wall: readonly [string, string];
  /**
   * Written straight after a minus sign in the head's outline, so it must not be negative: 3 gives
   * `14-3 34`, while -1 would give `14--1`, which is no path number. A larger value draws the
   * right cheek in.
   */
  jaw: number;
  cut: keyof typeof cuts | 'none';
  hat: keyof typeof hats | 'none';
  gear: keyof typeof gears | 'none';
  beard: keyof typeof beards | 'none';
  collar: keyof typeof collars;
  /**
   * Lifts the outer ends of the brows while the inner ends stay at y 80. With 3 the outer end
   * starts at 75 and the brow looks stern; with -1 it starts at 79 and lies nearly level.
   */
  brow: number;
  /**
   * `looksOf` leaves this unset, which gives the closed mouth.
   */
  smiles?: boolean;
}

type Part = (looks: Looks) => string;
/**
 * `more` is put right behind a closing quote, so it has to bring its own leading space.
 */
const path = (fill: string, d: string, more = ''): string => `<path fill="${fill}" d="${d}"${more}/>`;

/** Hair in front; `long` and `tail` also fall behind the head. */
const cuts = {
  short: (l) => path(l.hair, 'M69 82C64 44 82 29 102 30c22 0 33 16 29 50l-5-13c-3-10-14-9-26-9s-20 2-24 12z'),
  parted: (l) =>
    path(l.hair, 'M68 84C63 42 82 28 103 29c21 0 34 17 29 55l-6-16C112 66 98 60 92 48c-3 12-12 18-18 22z'),
  long: (l) =>
    path(l.hair, 'M68 90C62 42 82 27 102 28c22 0 35 17 30 62l-7-20c-12-4-22-10-27-20-6 12-16 18-23 20z'),
  tail: (l) =>
    path(
      l.hair,
      'M69 80C65 44 82 30 101 30c21 0 33 15 30 50l-4-12C118 56 84 56 74 68zM88 34c-6-14 30-16 26 0z',
    ),
  strip: (l) => path(l.hair, 'M88 46C84 24 90 14 101 13c12 0 17 11 12 33-8-4-17-4-25 0z'),
  curls: (l) =>
    [
      [74, 62, 11],
      [82, 47, 13],
      [100, 40, 15],
      [118, 47, 13],
      [127, 62, 11],
    ]
      .map(([x, y, r]) => `<circle cx="${x}" cy="${y}" r="${r}" fill="${l.hair}"/>`)
      .join(''),
} satisfies Record<string, Part>;

const hats = {
  cap: (l) =>
    path(l.cloth, 'M69 68C67 36 84 28 101 28s33 9 31 40z') +
    path('#12100c', 'M66 67c20-8 46-8 68 0l12 9c-26-9-62-9-84 1z'),
  beanie: (l) =>
    path(l.cloth, 'M68 68C65 32 84 23 100 23s35 9 32 45z') +
    box(65, 57, 70, 15, l.cloth) +
    box(65, 57, 70, 15, '#000', ' opacity=".28"'),
  helmet: (l) =>
    path(l.cloth, 'M60 74C58 34 80 22 100 22s42 12 40 52l-9-1-1-8H70l-1 8z') +
    path('none', 'M72 74 82 126M128 74l-10 52', ' stroke="#14110c" stroke-width="3"'),
  scarf: (l) =>
    path(l.cloth, 'M68 70C67 42 84 33 100 33s33 9 32 37c-20-9-44-9-64 0z') +
    path(l.cloth, 'M68 62 50 72l6 8 14-10z'),
  headset: () =>
    path('none', 'M70 84C66 40 84 30 100 30s34 10 30 54', ' stroke="#15181a" stroke-width="6"') +
    box(63, 76, 12, 22, '#15181a') +
    box(125, 76, 12, 22, '#23282a') +
    path('none', 'M68 98c2 14 10 20 20 19', ' stroke="#15181a" stroke-width="3"'),
} satisfies Record<string, Part>;

/**
 * The strap in `goggles` is a fixed line at y 84, so the lens height passed there has to stay in
 * step with it.
 */
const lens = (y: number): string =>
  box(72, y - 9, 56, 18, '#15120d', ' rx="8"') +
  `<ellipse cx="87" cy="${y}" rx="10" ry="7" fill="#c98a24"/><ellipse cx="113" cy="${y}" rx="10" ry="7" fill="${ink.lamp}"/><path d="M108 ${y - 4}l9 0-5 5z" fill="#fff" opacity=".7"/>`;

const gears = {
  goggles: () => path('none', 'M70 84H130', ' stroke="#15120d" stroke-width="7"') + lens(84),
  respirator: () =>
    path('#2b3130', 'M78 97c14-8 30-8 44 0l-5 29-17 9-17-9z') +
    '<circle cx="80" cy="119" r="10" fill="#171b1a"/><circle cx="120" cy="119" r="10" fill="#3b4442"/><circle cx="120" cy="119" r="5" fill="#171b1a"/>',
  kerchief: (l) =>
    path(l.cloth, 'M70 99c20 9 40 9 60 0l-3 26-27 20-27-20z') +
    path('#000', 'M70 99c10 5 20 7 30 7v39l-27-20z', ' opacity=".3"'),
  glasses: () =>
    '<g fill="#0d1110" fill-opacity=".55" stroke="#0d1110" stroke-width="2.6"><rect x="77" y="77" width="19" height="14"/><rect x="104" y="77" width="19" height="14"/><path d="M96 82h8M70 81h7M123 81h7"/></g>',
  patch: () =>
    path('#0d1110', 'M77 76h20l-3 16-10 3-7-6z') +
    path('none', 'M70 70l62 22', ' stroke="#0d1110" stroke-width="2.6"'),
  scar: () => path('none', 'M118 68 109 96l3 10', ' stroke="#7c2f1f" stroke-width="2.6"'),
  paint: () =>
    box(72, 88, 24, 5, '#0d1110', ' opacity=".8"') + box(104, 88, 24, 5, '#0d1110', ' opacity=".8"'),
} satisfies Record<string, Part>;

const beards = {
  // The second piece of this outline, and of the goatee's, runs the opposite way round to the
  // first. Under SVG's default fill rule that cuts a hole, through which the mouth, painted
  // earlier, still shows.
  full: (l) =>
    path(
      l.hair,
      'M71 88c3 12 8 15 14 15 8 0 8-3 15-3s7 3 15 3c6 0 11-3 14-15 1 26-9 52-29 53-20-1-30-27-29-53zm21 22c5 4 11 4 16 0z',
    ),
  goatee: (l) => path(l.hair, 'M89 105c7-4 15-4 22 0l-2 20-9 11-9-11zm4 4c5 3 9 3 14 0z'),
  stubble: (l) =>
    path(l.hair, 'M72 92c6 16 16 10 28 10s22 6 28-10c0 20-10 38-28 40-18-2-28-20-28-40z', ' opacity=".32"'),
  moustache: (l) => path(l.hair, 'M84 109c5-8 12-8 16-4 4-4 11-4 16 4-6-1-10 1-16 0-6 1-10-1-16 0z'),
} satisfies Record<string, Part>;

/**
 * Runs down to y 200, the bottom of the square, so no gap opens under the clothes.
 */
const shoulders = 'M18 200c0-34 20-44 58-52h48c38 8 58 18 58 52z';
const collars = {
  jacket: (l) =>
    path(l.cloth, shoulders) +
    path('#000', 'M76 146l24 34-12 20H66zM124 146l-24 34 12 20h22z', ' opacity=".3"'),
  hoodie: (l) =>
    path(l.cloth, shoulders) +
    path(l.cloth, 'M64 158c-2-26 16-30 36-30s38 4 36 30l-36 24z') +
    path('#000', 'M72 156c4-16 52-16 56 0l-28 20z', ' opacity=".45"'),
  vest: (l) =>
    path('#3b3a33', shoulders) +
    path(l.cloth, 'M52 160l20-12 14 30h28l14-30 20 12v40H52z') +
    box(58, 184, 20, 16, '#000', ' opacity=".28"') +
    box(122, 184, 20, 16, '#000', ' opacity=".28"'),
  coat: (l) =>
    path(l.cloth, shoulders) +
    path(l.cloth, 'M70 150l10-18 20 34 20-34 10 18-30 44z') +
    path('#000', 'M70 150l10-18 20 34v28z', ' opacity=".35"'),
} satisfies Record<string, Part>;

/** A bust in hard light from the right, 200 points square. */
export function bust(looks: Looks): string {
  const { skin, jaw, hair, brow, smiles, cut, hat, gear, beard, collar } = looks;
  // Ends in a capital Z, so the ears can be added to it with a new M, and the same string also
  // serves as the clip for the shadow.
  const head = `M71 80C71 50 84 38 100 38s29 12 29 42c0 14-${jaw} 34-17 46q-12 8-24 0C75 114 71 94 71 80z`;
  // `none` is not a key in the tables, so the lookup gives undefined and the part becomes an empty
  // string.
  const part = (parts: Record<string, Part>, name: string) => parts[name]?.(looks) ?? '';
  // This hair is drawn even under a hat that hides the front of the cut, so long hair still shows
  // below a cap.
  const back =
    cut === 'long'
      ? path(hair, 'M66 76c-4-60 74-60 68 0l9 78-42 8-43-8z')
      : cut === 'tail'
        ? path(hair, 'M124 60c26 10 24 60 14 86l-14-10z')
        : '';
  // The shadow is a rough block reaching from x 60 to a broken edge between 92 and 100. The clip
  // keeps it inside the head, and the nose and eyes come afterwards so that it does not cover
  // them.
  const face = [
    path(skin[1], 'M84 112h32v34l-16 18-16-18z'),
    `<clipPath id="head"><path d="${head}"/></clipPath>`,
    path(skin[0], `${head}M126 78c9-4 10 16 1 19zM74 78c-9-4-10 16-1 19z`),
    `<g clip-path="url(#head)">${path(skin[1], 'M60 30h38l-4 44 4 14-6 12 7 5-3 12 4 18H60z')}</g>`,
    // Eyes under their brows, the nose's edge, the mouth.
    path('#14100c', `M80 ${78 - brow}l15 ${2 + brow}v3l-15-1zM120 ${78 - brow}l-15 ${2 + brow}v3l15-1z`),
    path('#14100c', 'M82 85c4-4 9-4 12 0-3 3-8 3-12 0zM106 85c4-4 9-4 12 0-3 3-8 3-12 0z'),
    '<circle cx="113" cy="84" r="1.1" fill="#fff"/>',
    path(skin[1], 'M101 88l6 13-8 2z'),
    path('#3a1a12', smiles ? 'M88 108c8 4 16 4 24 0-4 8-20 8-24 0z' : 'M91 112c6-3 12-3 18 0-5 3-12 3-18 0z'),
  ].join('');
  // From back to front: clothes cover the ends of the long hair, the neck lies over the collar,
  // and gear sits on top of everything. A hat replaces the front hair, which would otherwise stick
  // out around it; a headset is open, so the hair stays.
  return (
    back +
    part(collars, collar) +
    face +
    part(beards, beard) +
    (hat === 'none' || hat === 'headset' ? part(cuts, cut) : '') +
    part(hats, hat) +
    part(gears, gear)
  );
}

export function portrait(looks: Looks): string {
  const lines = [50, 90, 130, 170].map((y) => box(0, y, 200, 1.5, '#fff', ' opacity=".07"')).join('');
  // The scale of 1.34 with the shift of -34 keeps x 100 in the middle: 134 - 34 = 100. The crown
  // at y 38 moves to 25, and the bust's lower edge falls at 242, outside the frame. The side shade
  // goes on last, so it darkens the left of face and wall alike.
  return svg(
    200,
    200,
    `<defs>${downwards('wall', [0, looks.wall[0]], [1, looks.wall[1]])}${glow('lamp', [0, ink.hot, 0.75], [1, ink.lamp, 0])}<linearGradient id="side">${'<stop stop-color="#050808" stop-opacity=".4"/><stop offset=".5" stop-color="#050808" stop-opacity="0"/>'}</linearGradient></defs>` +
      box(0, 0, 200, 200, 'url(#wall)') +
      lines +
      '<circle cx="172" cy="52" r="110" fill="url(#lamp)"/>' +
      `<g transform="translate(-34 -26) scale(1.34)">${bust(looks)}</g>` +
      box(0, 0, 200, 200, 'url(#side)'),
  );
}

/**
 * Keys come in the order they are written, so reordering or extending a table can change the faces
 * of existing names.
 */
const keys = <T extends object>(parts: T) => Object.keys(parts) as (keyof T)[];

function looksOf(chance: Chance): Looks {
  const hat = chance.happens(0.45) ? chance.pick(keys(hats)) : 'none';
  const cut = chance.happens(0.88) ? chance.pick(keys(cuts)) : 'none';
  // Long hair and tails fix the jaw at 3 and rule out a beard. Both tests skip their draws then,
  // so the choices after them use earlier values of the chance.
  const soft = cut === 'long' || cut === 'tail';
  return {
    skin: chance.pick(SKIN),
    hair: chance.pick(HAIR),
    cloth: chance.pick(CLOTH),
    wall: chance.pick(WALLS),
    jaw: soft ? 3 : chance.whole(1, 3),
    cut,
    hat,
    gear: chance.happens(0.55) ? chance.pick(keys(gears)) : 'none',
    beard: !soft && chance.happens(0.5) ? chance.pick(keys(beards)) : 'none',
    collar: chance.pick(keys(collars)),
    brow: chance.whole(-1, 3),
  };
}

export const playerPortrait = (name: string): string => portrait(looksOf(chanceFor(name)));

/** The player's figure on no ground, as large as the result screens want it. */
export function character(name: string): string {
  // The same name gives the same looks as in `playerPortrait`. Height is stretched more than
  // width, and the bust's lower edge lands at 200 × 4.15 - 60 = 770, just past 765, so the figure
  // is cut by the frame and does not end above it.
  return svg(
    730,
    765,
    `<g transform="translate(-10 -60) scale(3.75 4.15)">${bust(looksOf(chanceFor(name)))}</g>`,
  );
}
