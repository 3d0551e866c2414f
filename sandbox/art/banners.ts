/*
 * Composes the banner pictures once, when the module loads, and keeps them as SVG strings by name.
 * Each is a transparent frame of 295 by 86 with icons, figures or a skyline in it, mostly to the
 * right of the middle.
 */
import { chanceFor, glyph, lit, svg } from './ink';
import { skyline, survivor } from './scene';

/**
 * What stands in a banner. Its sky and roofs are the style sheet's, so that few pictures make many banners.
 */
const banner = (figures: string): string => svg(295, 86, figures);

/**
 * The foot is where the icon's lower edge stands, so it reaches up to foot minus size.
 */
const big = (name: string, x: number, foot: number, size: number): string =>
  lit(name, { x, y: foot, size, fill: '#0a0f0e' }, '#ffe2a0', 1.2, -1);

/**
 * At foot 94 and size 92 the head spans 2 to 94 in a frame 86 high, so its lowest 8 units are cut
 * off.
 */
const boss = (name: string): string => banner(big(name, 222, 94, 92));

/**
 * Each figure is seeded by the start and its index, so the same start gives the same people again.
 * They stand 15 apart, with heights that repeat as 40, 45, 50.
 */
const people = (from: number, count: number): string =>
  Array.from({ length: count }, (_, i) =>
    survivor(chanceFor(`p${from}${i}`), from + i * 15, 87, 40 + (i % 3) * 5, '#060a09'),
  ).join('');

export const bannerPictures: Record<string, string> = {
  roofs: banner(
    skyline(chanceFor('roofs'), { width: 295, foot: 86, height: 44, fill: '#0a0f0e', lights: 0.03 }),
  ),
  limiteds: banner(big('parachute', 222, 52, 46) + big('wooden-crate', 222, 82, 34)),
  crates: banner(big('wooden-crate', 200, 84, 54) + big('open-chest', 252, 84, 46)),
  quests: banner(big('truck', 224, 82, 74) + people(160, 2)),
  faction: banner(big('flying-flag', 232, 62, 56) + people(170, 7)),
  bounty: banner(
    big('wanted-reward', 228, 80, 70) + glyph('crosshair', { x: 228, y: 82, size: 78, fill: '#cf3f2a' }),
  ),
  starter: banner(big('backpack', 206, 84, 54) + big('first-aid-kit', 254, 84, 44)),
  arena: banner(survivor(chanceFor('champion2'), 226, 84, 70, '#060a09') + people(150, 3) + people(262, 3)),
  royale: banner(
    big('parachute', 190, 50, 36) + big('parachute', 232, 70, 56) + big('parachute', 272, 42, 30),
  ),
  brute: boss('brute'),
  skull: boss('horned-skull'),
  spider: boss('masked-spider'),
  wolf: boss('wolf-head'),
  ogre: boss('frankenstein-creature'),
  jaws: boss('gluttonous-smile'),
  ostrel: banner(big('spartan-helmet', 232, 84, 78)),
  brannik: banner(big('viking-head', 232, 84, 78)),
  quorra: banner(big('robot-helmet', 232, 84, 78)),
};
