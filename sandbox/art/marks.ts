/*
 * Draws the marks by which the game and those around it are known: the logo, the app's icon, the
 * badges for signing in and the portrait of the host. The logo and the icon share the same letter
 * shapes and the same enamel gradient. Everything is returned as an SVG string, and the badges are
 * built once, when the module loads.
 */
import { box, chanceFor, downwards, glow, glyph, ink, svg } from './ink';
import { LETTERS } from './lettering';
import { bust } from './portrait';

/**
 * The stops at 0.42 and 0.5 lie close together, which gives a fairly sharp line across the middle,
 * as on a glossy sign. A picture must put this into its defs before url(#enamel) means anything
 * there.
 */
const enamel = downwards('enamel', [0, '#fff3d2'], [0.42, '#ffcf70'], [0.5, '#f7a823'], [1, '#c46a0b']);

/** Paint that has come off: the ground shows through. */
function wear(width: number, height: number, count: number): string {
  // The seed is fixed, so the chips fall in the same places each time and the logo doesn't change
  // between calls.
  const chance = chanceFor('wear');
  let chips = '';
  for (let i = 0; i < count; i++) {
    const size = chance.between(0.4, 2.4);
    const [x, y] = [chance.between(0, width), chance.between(0, height)];
    // Each chip is a small triangle: two relative lines, then z closes it. A size of 2.4 goes 2.4
    // right and 0.8 down, then 0.6 back and 2.4 down.
    chips += `M${x.toFixed(1)} ${y.toFixed(1)}l${size.toFixed(1)} ${(size / 3).toFixed(1)} ${(-size / 4).toFixed(1)} ${size.toFixed(1)}z`;
  }
  return `<path fill="#1a1208" opacity=".65" d="${chips}"/>`;
}

export function logo(): string {
  const letters = LETTERS.join('');
  const [width, height] = [524, 92];
  // The letters are painted three times: a thick dark outline 5 lower, a brown copy 4 lower that
  // shows as the thickness of the sign, and the enamel face on top. The chips come last and are
  // clipped to the letters, since they are scattered over the whole rectangle of 512 by 74.
  return svg(
    width,
    height,
    `<defs>${enamel}<clipPath id="cut"><path d="${letters}"/></clipPath></defs><g transform="translate(4 6)">` +
      `<path d="${letters}" fill="#060908" stroke="#060908" stroke-width="9" stroke-linejoin="round" transform="translate(0 5)"/>` +
      `<path d="${letters}" fill="#8f4c05" transform="translate(0 4)"/><path d="${letters}" fill="url(#enamel)"/>` +
      `<g clip-path="url(#cut)">${wear(512, 74, 170)}</g></g>`,
  );
}

/**
 * A band of slanted warning stripes, as long as the width and starting at y.
 */
const hazard = (y: number, width: number, height: number): string => {
  let stripes = '';
  // Each stripe leans right by its full height, so the first starts that far left of the edge;
  // otherwise a bare corner would remain. Stripes are 0.7 of the height wide and repeat at 1.4, so
  // paint and gap are equal: at height 60, 42 each.
  for (let x = -height; x < width; x += height * 1.4)
    stripes += `M${x} ${y + height}l${height}-${height}h${height * 0.7}l-${height} ${height}z`;
  return `${box(0, y, width, height, '#14110b')}<path fill="${ink.lamp}" d="${stripes}"/>`;
};

/**
 * Only the first of the letters is used, scaled up to fill the square. The crate behind it is
 * larger than the frame, 640 against 512, and is cropped to a faint texture. The hazard band
 * starts at 452 and is 60 high, so it ends exactly on the lower edge.
 */
export const appIcon = (): string =>
  svg(
    512,
    512,
    `<defs>${enamel}${glow('lamp', [0, '#6b4a1a'], [0.6, '#2a2a20'], [1, '#0c1211'])}</defs>` +
      box(0, 0, 512, 512, 'url(#lamp)') +
      glyph('wooden-crate', { x: 256, y: 560, size: 640, fill: '#000', opacity: 0.22 }) +
      `<g transform="translate(42 96) scale(4.85)"><path d="${LETTERS[0]}" fill="#060908" stroke="#060908" stroke-width="5" transform="translate(0 3)"/><path d="${LETTERS[0]}" fill="url(#enamel)"/></g>` +
      hazard(452, 512, 60),
  );

/** It reads on steel, lamplight and paper alike: nothing recolours the logo of a network. */
const badge = (sign: string): string =>
  svg(
    48,
    48,
    '<circle cx="24" cy="24" r="23" fill="#131b1a"/>' +
      `<g fill="none" stroke="#ffd877" stroke-width="5">${sign}</g>`,
  );

/** The networks that a player can sign in through. */
export const networkMarks = {
  facebook: badge('<path d="M32 11h-2q-6 0-6 7v22M16 24h14"/>'),
  google: badge('<path d="M34 17a12 12 0 1 0 2 8H24"/>'),
  // As Apple wants its own: on a white button, and as high as that.
  apple: svg(
    36,
    48,
    '<path d="M18 20c3-2 9-1 9 5 0 5-4 10-7 10-1 0-1-1-2-1s-1 1-2 1c-3 0-7-5-7-10 0-6 6-7 9-5zM18 18c0-4 2-5 5-5 0 4-2 5-5 5z"/>',
  ),
  amazon: badge('<circle cx="23" cy="21" r="7"/><path d="M31 11v18M12 33q12 8 23 0"/>'),
  tessaro_play: badge('<path fill="#ffd877" stroke="none" d="M18 12l18 12-18 12z"/>'),
};

/** The quartermaster who shows newcomers around. */
export const host = (): string =>
  svg(
    200,
    200,
    `<defs>${glow('halo', [0, ink.lamp, 0.5], [1, ink.lamp, 0])}</defs><circle cx="112" cy="84" r="84" fill="url(#halo)"/>` +
      bust({
        skin: ['#c68a5c', '#84532f'],
        hair: '#6b3520',
        cloth: '#8a6a24',
        wall: ['#000', '#000'],
        jaw: 3,
        cut: 'tail',
        hat: 'headset',
        gear: 'none',
        beard: 'none',
        collar: 'vest',
        brow: -3,
        smiles: true,
      }) +
      box(28, 168, 22, 22, ink.paper) +
      glyph('wooden-crate', { x: 39, y: 188, size: 18, fill: '#6b3520' }),
  );
