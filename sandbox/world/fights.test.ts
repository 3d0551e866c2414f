/*
 * Checks what a fight leaves behind beyond its result: skill points for a round number of wins,
 * the harm of a set trap, and rivalries. Each test gets a world and a pair of its own, so no
 * counts carry over.
 */
import { expect, test } from 'vitest';
import { fight, rivalsOf } from './fights';
import { befriend } from './squad';
import { World } from './world';

/** Two who haven't met yet; the first one wins. */
function meet() {
  const world = new World();
  const [fay, gil] = [world.add('Fay'), world.add('Gil')];
  world.champion = fay;
  return { world, fay, gil };
}

test('the tenth win brings the skill points that were promised for it, and a card', () => {
  const { world, fay, gil } = meet();
  // The first fight makes nine wins and brings nothing, the second makes ten.
  fay.fights.wins = 8;
  fight(world, fay, gil);
  expect([fay.skillPoints, fay.once.alert]).toEqual([0, undefined]);
  fight(world, fay, gil);
  expect(fay.skillPoints).toBe(2);
  expect(fay.once.alert).toMatchObject([{ msg: 'Fighter: 10 fights won', skl_pts: 2 }]);
  fight(world, fay, gil);
  expect(fay.skillPoints).toBe(2);
});

test('what was set for an attacker goes off once, whoever wins, and its owner hears of it', () => {
  const { world, fay, gil } = meet();
  // Ambush and trap cost 8 percent of full health each, 16 together; both are used up then.
  gil.ambushes.set(fay, { count: 1, trap: true, at: 0 });
  expect(fight(world, fay, gil).trapped).toBe(16);
  expect(world.happenings[0]).toMatchObject({ by: fay, to: gil, traps: ['ambush', 'booby trap'], lost: 16 });
  expect(fight(world, fay, gil).trapped).toBe(0);
});

test('allies are no rivals any more', () => {
  const { world, fay, gil } = meet();
  fight(world, fay, gil);
  // Both sides remember a fight, so the one attacked has a rival too.
  expect(rivalsOf(gil).map(([{ name }]) => name)).toEqual(['Fay']);
  befriend(fay, gil);
  expect(rivalsOf(gil)).toEqual([]);
});
