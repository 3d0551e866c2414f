// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { imageKeys } from '../src/app/config/image_keys';
import { bossPicture } from './areas/bosses';
import { drawPicture } from './pictures';
import { bossKinds } from './world/bosses';

/**
 * `constructor` is a name that plain objects inherit, so it becomes an ordinary item only because
 * the tables are asked with `Object.hasOwn`; the last path carries markup, which must not turn
 * into elements of the picture.
 */
const paths = [
  ...Object.values(imageKeys),
  'inventory/spiked_bat.png',
  'inventory/weapon_12.png',
  'land/land_3.png',
  'bosses/boss_2.png',
  'portraits/41.png',
  'mobile_char_7_tribal.png',
  'locations/harbour.jpg',
  'constructor.png',
  'a"><script>&_logo.png',
];

test.each(paths)('%s is a picture, and always the same', (path) => {
  const picture = drawPicture(path)!;
  const { documentElement } = new DOMParser().parseFromString(picture, 'image/svg+xml');
  expect(documentElement.nodeName).toBe('svg');
  expect(documentElement.querySelector('script, parsererror')).toBeNull();
  expect(picture).not.toMatch(/NaN|undefined/);
  // A second call must give the same text, which would fail if a painter took its chances from
  // `Math.random` or numbered its parts across calls.
  expect(drawPicture(path)).toBe(picture);
});

test('bosses and players have faces of their own', () => {
  const bosses = bossKinds.map(({ name }) => drawPicture(bossPicture(name)));
  expect(new Set(bosses).size).toBe(bossKinds.length);
  const faces = Array.from({ length: 40 }, (_, id) => drawPicture(`portraits/${id}.png`));
  expect(new Set(faces).size).toBe(40);
});
