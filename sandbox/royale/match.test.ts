/*
 * Plays whole matches without waiting, by calling `royale.pass` in steps of 100 milliseconds.
 * `enter` seats one player and starts the match; the tests then check the final ranks and the
 * result, and compare hiding with fighting over several seeds.
 */
import { expect, test } from 'vitest';
import { World } from '../world/world';
import type { Fighter } from './fighter';
import type { Match } from './match';

/** A match with the veteran in it, from its start on. */
function enter(seed?: number) {
  const world = new World({ seed });
  const player = world.accounts.find('player@morvaine.test')!;
  const { royale } = world;
  royale.join(player, 5);
  royale.start();
  return { royale, player, ...royale.seatOf(player)! };
}

test('a hundred go in, everybody gets a rank of their own, and the stake is paid back by it', () => {
  const { royale, player, match, fighter } = enter();
  // The limit is 1,000 seconds of match time, so a match that never ends fails the checks below
  // instead of hanging the test.
  for (let steps = 0; !match.isOver && steps < 10_000; steps++) royale.pass(100);
  const ranks = match.fighters.map(({ rank }) => rank).sort((one, other) => one - other);
  expect(ranks).toEqual(Array.from({ length: 100 }, (_, index) => index + 1));
  // Everybody but the winner falls to somebody, and smashed piñatas are counted apart.
  expect(match.fighters.reduce((kills, each) => kills + each.kills, 0)).toBe(99);

  const result = royale.results.get(player)!;
  expect(result).toMatchObject({ rank: fighter.rank, seen: false });
  expect(result.experience).toBeGreaterThan(0);
  expect(royale.seatOf(player)).toBeUndefined();
  // Nobody looks on for ever.
  for (let steps = 0; steps < 1_300; steps++) royale.pass(100);
  expect(royale.matches).toEqual([]);
});

test('whoever hides, however well, falls before those who fight', () => {
  const middleRank = (strike: (match: Match, fighter: Fighter) => void): number => {
    const ranks = [1, 2, 3, 4, 5, 6, 7].map((seed) => {
      const { royale, match, fighter } = enter(seed);
      // A rank of 0 means that the fighter is still in the match.
      for (let steps = 1; fighter.rank === 0; steps++) {
        royale.pass(100);
        if (fighter.health < 100) match.useMedkit(fighter);
        if (fighter.health < 80) match.run(fighter);
        // One blow every two seconds.
        if (steps % 20 === 0) strike(match, fighter);
      }
      return fighter.rank;
    });
    // The fourth of seven sorted ranks is the median, so one lucky or unlucky seed doesn't decide.
    return ranks.sort((one, other) => one - other)[3]!;
  };
  expect(middleRank(() => {})).toBeGreaterThan(10);
  const fights = (match: Match, fighter: Fighter) =>
    match.attack(fighter, match.alive.find((one) => one !== fighter)?.id);
  expect(middleRank(fights)).toBeLessThan(10);
});
