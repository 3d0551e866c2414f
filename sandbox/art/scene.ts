/*
 * Builds the pieces that scenes are put together from, each returned as a string of SVG in the
 * caller's coordinates, where y grows downwards and `foot` is the line things stand on. Pieces
 * that vary take a chance from the caller and advance it, so the same chance at the same point
 * gives the same piece. `sky` and `beam` also define gradients and refer to them by id, so within
 * one picture each beam needs an id of its own.
 */
import { box, type Chance, downwards, glow, ink, round, stops } from './ink';

/** Where somebody stands, and how tall. */
export type Spot = [x: number, foot: number, height: number];

/** The air of a place: the dark above, the haze, the light behind the roofs. */
export const moods = {
  lamp: { top: '#0a1213', haze: '#4a3a1d', light: '#e8922a' },
  loss: { top: '#0e0f10', haze: '#4c1d14', light: '#d8492c' },
  news: { top: '#081015', haze: '#1d3b4a', light: '#58a9cd' },
  gain: { top: '#0a110d', haze: '#2b3f22', light: '#93b84e' },
  steel: { top: '#0a1010', haze: '#26322f', light: '#8ba097' },
};

export type Mood = keyof typeof moods;

export function sky(width: number, height: number, mood: Mood, sunX = 0.5, horizon = 0.72): string {
  const { top, haze, light } = moods[mood];
  // Taken from the longer side, so the glow spreads wide in a flat picture: 320 by 120 gives a
  // radius of 176. The light falls back to haze within 0.01 below the horizon, which makes a sharp
  // line there; `horizon` has to stay under 0.99 to keep the stops in order.
  const r = round(Math.max(width, height) * 0.55);
  return (
    `<defs>${downwards('sky', [0, top], [horizon * 0.55, haze], [horizon, light], [horizon + 0.01, haze], [1, top])}` +
    `${glow('sun', [0, ink.hot, 0.9], [0.25, light, 0.55], [1, light, 0])}</defs>` +
    box(0, 0, width, height, 'url(#sky)') +
    `<circle cx="${round(width * sunX)}" cy="${round(height * horizon)}" r="${r}" fill="url(#sun)"/>`
  );
}

/** Roofs of a city that nobody has repaired, with a window lit here and there. */
export function skyline(
  chance: Chance,
  {
    width,
    foot,
    height,
    fill,
    lights = 0.02,
  }: { width: number; foot: number; height: number; fill: string; lights?: number },
): string {
  let path = '';
  let windows = '';
  // Starting at -6 leaves no bare strip at the left. `height` must be above zero, since building
  // widths come from it and a width of zero would never move x on.
  for (let x = -6; x < width; ) {
    const w = chance.between(height * 0.12, height * 0.3);
    const h = chance.between(height * 0.35, height);
    const roof = foot - h;
    path += `M${round(x)} ${foot}V${round(roof)}`;
    // About a third of the roofs get a broken edge, and 0.4 of the rest, some 26 in 100, a thin
    // mast.
    if (chance.happens(0.35))
      path += `l${round(w * 0.3)} ${round(h * 0.1)}l${round(w * 0.2)} ${round(-h * 0.14)}`;
    else if (chance.happens(0.4)) path += `h${round(w * 0.4)}v${round(-h * 0.16)}h1.2v${round(h * 0.16)}`;
    path += `L${round(x + w)} ${round(roof + (chance.happens(0.3) ? h * 0.12 : 0))}V${foot}z`;
    // Panes sit on a grid of 4 by 5, kept 3 from the walls, and each cell is tried separately.
    // They are gathered into one path for the whole skyline.
    for (let wy = roof + 5; wy < foot - 4; wy += 5) {
      for (let wx = x + 3; wx < x + w - 3; wx += 4) {
        if (chance.happens(lights)) windows += `M${round(wx)} ${round(wy)}h1.8v2.4h-1.8z`;
      }
    }
    // Between 0.75 and 1.1 of the width, so neighbours may overlap by a quarter or leave a narrow
    // gap.
    x += w * chance.between(0.75, 1.1);
  }
  return `<path fill="${fill}" d="${path}"/><path fill="${ink.lamp}" opacity=".8" d="${windows}"/>`;
}

/** A beam that starts narrow at a lamp and is lost in the air. */
export function beam(
  id: string,
  x: number,
  y: number,
  towardX: number,
  towardY: number,
  spread: number,
  colour = ink.hot,
  strength = 0.5,
): string {
  const length = Math.hypot(towardX - x, towardY - y);
  // The beam's direction turned by a right angle and made `spread` long, so the far end is twice
  // `spread` wide. From 158, 84 to 322, 72 with 30 it is about 2.2, 29.9. Start and target must
  // differ, or the length is zero and the division fails.
  const side = { x: (-(towardY - y) / length) * spread, y: ((towardX - x) / length) * spread };
  const points = [
    [x, y],
    [towardX + side.x, towardY + side.y],
    [towardX - side.x, towardY - side.y],
  ];
  return (
    `<defs><linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="${round(x)}" y1="${round(y)}" x2="${round(towardX)}" y2="${round(towardY)}">${stops([0, colour, strength], [1, colour, 0])}</linearGradient></defs>` +
    `<path fill="url(#${id})" d="M${points.map((point) => point.map(round).join(' ')).join('L')}z"/>`
  );
}

export function fog(
  chance: Chance,
  width: number,
  y: number,
  height: number,
  colour: string,
  strength = 0.3,
): string {
  let out = '';
  for (let i = 0; i < 5; i++) {
    const rx = chance.between(width * 0.2, width * 0.45);
    // Each bank gets about half of `strength`, because the five may lie over one another and add
    // up.
    out += `<ellipse cx="${round(chance.between(0, width))}" cy="${round(chance.between(y, y + height))}" rx="${round(rx)}" ry="${round(height * 0.45)}" fill="${colour}" opacity="${round(strength * 10) / 10 / 2}"/>`;
  }
  return out;
}

/** Posts and wire, with a coil of barbs along the top. */
export function fence(width: number, foot: number, height: number, colour: string, gap = 34): string {
  let path = '';
  for (let x = gap / 3; x < width + gap; x += gap)
    path += `M${round(x)} ${foot}v${-height}l${round(-height * 0.2)} ${round(-height * 0.2)}`;
  for (let i = 1; i <= 4; i++) path += `M0 ${round(foot - (height * i) / 4)}H${width}`;
  // The ends of each loop are 6 apart and its radius is 3.5, so the arc fits, and asking for the
  // larger arc makes nearly a full ring.
  for (let x = 0; x < width; x += 6) path += `M${x} ${round(foot - height - 2)}a3.5 3.5 0 1 0 6 0`;
  return `<path fill="none" stroke="${colour}" stroke-width="1.1" d="${path}"/>`;
}

/** Relief containers, ribbed, in whatever paint was left. */
export function containers(
  chance: Chance,
  x: number,
  foot: number,
  size: number,
  rows: number[],
  shade = 0.55,
): string {
  const paints = ['#54381f', '#2c4744', '#5b2a1d', '#3b4540', '#6a4a1c'];
  let out = '';
  rows.forEach((count, row) => {
    // Rows count from the ground up. Each step is `size` while a box is one less, which leaves a
    // thin seam between rows.
    const y = foot - (row + 1) * size;
    for (let i = 0; i < count; i++) {
      // Each container slides by itself, up to half of `size` for every row below it; the bottom
      // row stays put because its factor is 0.
      const left = x + i * size * 2.3 + row * size * chance.between(0, 0.5);
      let ribs = '';
      for (let r = 3; r < size * 2.3 - 3; r += 4)
        ribs += `M${round(left + r)} ${round(y + 2)}v${round(size - 5)}`;
      out +=
        box(left, y, size * 2.28, size - 1, chance.pick(paints)) +
        `<path stroke="#000" stroke-opacity=".32" stroke-width="1.3" d="${ribs}"/>` +
        box(left, y, size * 2.28, 1.4, '#fff', ' opacity=".22"') +
        box(left, y, size * 2.28, size - 1, '#060a0a', ` opacity="${shade}"`);
    }
  });
  return out;
}

/** Somebody of the zone, seen against the light: coat, hood or cap, a bag, sometimes a rifle. */
export function survivor(chance: Chance, x: number, foot: number, height: number, fill: string): string {
  // The body is laid out 20 units tall and measured upwards from the feet, so height 60 makes a
  // unit 3. Relative path steps do not go through `at` and must be multiplied by `u` themselves.
  const u = height / 20;
  const at = (dx: number, dy: number) => `${round(x + dx * u)} ${round(foot - dy * u)}`;
  // Every figure makes the same six calls on its chance, whatever it ends up carrying, so a new
  // item is best drawn after these to leave the existing outlines alone.
  const broad = chance.between(2.4, 3.1);
  const hem = chance.between(2.2, 3.4);
  const stride = chance.between(0.5, 1.5);
  let path = `M${at(-broad, 15.6)}L${at(-1, 16.7)}L${at(1, 16.7)}L${at(broad, 15.6)}L${at(broad + 0.7, 9)}L${at(broad - 0.2, 9)}L${at(hem, 6.5)}L${at(0.6 + stride, 0)}L${at(-0.3 + stride, 0)}L${at(0.2, 6)}L${at(-0.2 - stride, 0)}L${at(-1.2 - stride, 0)}L${at(-hem, 6.5)}L${at(-broad + 0.2, 9)}L${at(-broad - 0.7, 9)}z`;
  path += chance.happens(0.5)
    ? `M${at(-1.5, 16.2)}Q${at(-1.7, 20)} ${at(0.3, 20)}Q${at(1.7, 19.6)} ${at(1.4, 16.2)}z`
    : `M${at(-1.3, 18)}a${round(1.3 * u)} ${round(1.6 * u)} 0 1 0 ${round(2.6 * u)} 0a${round(1.3 * u)} ${round(1.6 * u)} 0 1 0 ${round(-2.6 * u)} 0M${at(-1.5, 18.7)}L${at(2.6, 18.7)}L${at(1.2, 19.9)}L${at(-1.2, 19.9)}z`;
  if (chance.happens(0.55))
    path += `M${at(-broad, 15)}h${round(-1.6 * u)}v${round(5.2 * u)}h${round(1.8 * u)}z`;
  const rifle = chance.happens(0.5)
    ? `<path stroke="${fill}" stroke-width="${round(u * 0.7)}" d="M${at(broad + 1.5, 19.5)}L${at(-broad + 0.6, 7)}"/>`
    : '';
  return `<path fill="${fill}" d="${path}"/>${rifle}`;
}
