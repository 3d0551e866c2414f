/*
 * Plays fresh players in a new world through levelling and daily point limits, moving time only by
 * skipping it.
 */
import { expect, test } from 'vitest';
import { experienceFor } from './player';
import { DAY } from './time';
import { World } from './world';

test('each of several levels at once brings its points, its credits and its parts, and one card tells of all', () => {
  const player = new World().add('Fay');
  player.learn([1, 2, 3, 4, 5].reduce((sum, level) => sum + experienceFor(level), 0));
  player.learn(experienceFor(6));
  // Six levels gained: 6 × 5 points, 20 + 6 × 2 credits, 1 + 6 land parts.
  expect(player).toMatchObject({ level: 7, skillPoints: 30, credits: 32, parts: { land: 7 } });
  expect(player.once.alert).toEqual([{ skl_pts: 30, ofr_pts: 12 }]);
});

test('gamer points stop at what a day can bring, and the next day begins anew', () => {
  const world = new World();
  const { gamerPoints } = world.add('Fay');
  const fights = () => Array.from({ length: 18 }, () => gamerPoints.earn('fight_won'));
  // Sixteen wins at 300 make 4,800, so the seventeenth gets the last 200 of 5,000.
  expect(fights().slice(-2)).toEqual([200, 0]);
  world.skip(DAY);
  expect(gamerPoints.today.battle).toBe(0);
  expect(fights()[0]).toBe(300);
  expect(gamerPoints.total.battle).toBe(10_000);
});
