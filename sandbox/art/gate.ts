/*
 * Paints one tall picture of a guarded gate at night, lit from within. Measures hang on the ground
 * line, small helpers build the repeated parts as strings, and a final list stacks them from the
 * sky to the things in front. One seeded source of chance serves the skylines, the fog and the
 * people, so the picture comes out the same on every call.
 */
import { box, chanceFor, downwards, glyph, ink, lit, svg } from './ink';
import { beam, fence, fog, moods, type Spot, sky, skyline, survivor } from './scene';

/** The gate of the zone: what a player sees before they are let in. */
export function gate(): string {
  // A shared stream: one more draw in an early layer shifts what all later layers get. Another
  // seed gives another picture.
  const chance = chanceFor('gate5');
  const [width, height, ground] = [390, 844, 480];
  const top = ground - 112;
  // One wing of the gate, 37 wide, with five ribs at 5, 11, 17, 23 and 29 from its left edge.
  const leaf = (x: number) => {
    let ribs = '';
    for (let i = 5; i < 34; i += 6) ribs += `M${x + i} ${top + 4}v96`;
    return `${box(x, top, 37, 112, 'url(#leaf)')}<path stroke="#000" stroke-opacity=".45" stroke-width="2.2" d="${ribs}"/>`;
  };
  let hazard = '';
  // Slanted stripes, 6 wide at every 12, that rise 10 above the top of the wings and so lie on the
  // lintel.
  for (let x = 118; x < 272; x += 12) hazard += `M${x} ${top}l6-10h6l-6 10z`;
  const people: Spot[] = [
    [176, ground + 3, 50],
    [196, ground + 3, 56],
    [216, ground + 3, 47],
  ];
  // Shadows fan out from x 195, the middle of the gap. The man at 176 is 19 to the left, so his
  // shadow ends 19 * 3.4 = 64.6 to the left, centred on 130.4, and is 26 wide there instead of 8.
  const shadows = people
    .map(([x]) => `M${x - 4} ${ground + 2}h8L${195 + (x - 195) * 3.4 + 13} ${ground + 190}h-26z`)
    .join('');
  // The dark square behind the icon fills the holes in its silhouette, or the road would show
  // through between the planks.
  const crate = (x: number, y: number, size: number) =>
    box(x - size * 0.42, y - size * 0.92, size * 0.84, size * 0.84, '#1d150a') +
    lit('wooden-crate', { x, y, size, fill: '#4d3718' }, '#c97a1c', 1.2, -0.7);

  // Order is depth: what comes later covers what came before. The bright gap from 158 to 232 is
  // painted first, then the wings lap over it by one unit on either side, and the thin hot edges
  // go on top of the wings.
  return svg(
    width,
    height,
    [
      sky(width, height, 'lamp', 0.5, 0.535),
      skyline(chance, { width, foot: ground, height: 250, fill: '#4d3818', lights: 0 }),
      fog(chance, width, ground - 150, 90, moods.lamp.light, 0.2),
      skyline(chance, { width, foot: ground, height: 165, fill: '#211c12' }),
      beam('east', 58, 268, 210, -60, 62),
      beam('west', 332, 268, 170, 10, 55),
      glyph('watchtower', { x: 46, y: ground - 16, size: 250, fill: '#090d0c' }),
      glyph('watchtower', { x: 344, y: ground - 16, size: 250, fill: '#090d0c' }),
      '<defs>',
      downwards('wall', [0, '#1b2220'], [1, '#0a0f0e']),
      downwards('gap', [0, '#a85f12'], [0.55, '#ffc04a'], [1, '#fff1c4']),
      downwards('road', [0, '#15140f'], [0.5, '#0a0e0d'], [1, ink.night]),
      downwards('path', [0, '#ffcf73', 0.95], [0.35, moods.lamp.light, 0.42], [1, moods.lamp.light, 0]),
      downwards('cast', [0, '#0a0a07', 0.85], [1, '#0a0a07', 0]),
      downwards('leaf', [0, '#33423e'], [1, '#161e1c']),
      '</defs>',
      box(0, ground - 62, width, 62, 'url(#wall)'),
      box(0, ground - 62, width, 1.5, moods.lamp.light, ' opacity=".5"'),
      fence(width, ground - 62, 16, '#12100b', 26),
      box(118, top - 14, 154, 126, '#0d1211'),
      box(118, top - 14, 154, 2, ink.lamp, ' opacity=".7"'),
      box(158, top, 74, 112, 'url(#gap)'),
      leaf(122),
      leaf(231),
      box(158, top, 1.5, 112, ink.hot),
      box(230.5, top, 1.5, 112, ink.hot),
      `<path fill="#c58a22" d="${hazard}"/>`,
      box(0, ground, width, height - ground, 'url(#road)'),
      `<path fill="url(#path)" d="M158 ${ground}h74L400 ${height}H-10z"/><path fill="url(#cast)" d="${shadows}"/>`,
      ...people.map(([x, foot, tall]) => survivor(chance, x, foot, tall, '#080a08')),
      crate(40, ground + 66, 78),
      crate(78, ground + 88, 62),
      lit('barrier', { x: 335, y: ground + 70, size: 84, fill: '#5f431a' }, moods.lamp.light, -1.2, -0.7),
    ].join(''),
  );
}
