import { expect, test } from 'vitest';
import { World } from '../world/world';

test('a hundred go in, everybody gets a rank of their own, and the stake is paid back by it', () => {
  const world = new World();
  const player = world.accounts.find('player@morvaine.test')!;
  const { royale } = world;
  royale.join(player, 5);
  royale.start();
  const { match, fighter } = royale.seatOf(player)!;
  for (let steps = 0; !match.isOver && steps < 10_000; steps++) royale.pass(100);
  const ranks = match.fighters.map(({ rank }) => rank).sort((one, other) => one - other);
  expect(ranks).toEqual(Array.from({ length: 100 }, (_, index) => index + 1));
  expect(match.fighters.reduce((kills, each) => kills + each.kills, 0)).toBe(99);

  const result = royale.results.get(player)!;
  expect(result).toMatchObject({ rank: fighter.rank, seen: false });
  expect(result.experience).toBeGreaterThan(0);
  expect(royale.seatOf(player)).toBeUndefined();
  // Nobody looks on for ever.
  for (let steps = 0; steps < 1_300; steps++) royale.pass(100);
  expect(royale.matches).toEqual([]);
});
