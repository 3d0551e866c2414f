/*
 * Checks by repeated fights that the three ways to fight weigh strength alike and that the
 * champion can't lose. Each way is wrapped into a function that returns whether the attacker won,
 * and one test runs for each.
 */
import { expect, test } from 'vitest';
import { arenas, strike } from './arena';
import { fight } from './fights';
import type { Player } from './player';
import { World } from './world';

const ROUNDS = 200;

/** Each way to fight tells whether the attacker has won. */
const ways: Record<string, (world: World, attacker: Player, target: Player) => boolean> = {
  'an ordinary fight': (world, attacker, target) => fight(world, attacker, target).won,
  'the arena': (world, attacker, target) => {
    const { competitors } = arenas(world).arena;
    return strike(world, competitors.get(attacker)!, competitors.get(target)!, 1).won;
  },
  'a faction war': (world, attacker, target) => {
    // The target is the whole faction here: `clash` draws the defender from its fighters, who
    // needn't be `target`.
    const war = world.wars.current;
    return war.clash(war.fighter(attacker)!, war.of(target)!, 1).won;
  },
};

for (const [name, attack] of Object.entries(ways)) {
  test(`in ${name}, strength counts, and both sides can lose`, () => {
    // A new world for each way keeps earlier fights from affecting the next test.
    const world = new World();
    const rook = world.accounts.find('player@morvaine.test')!;
    const tamsin = world.players.find((one) => one.name === 'Tamsin Gray')!;
    arenas(world).arena.join(rook, 1, 'Castle');
    world.wars.current.join(rook);
    const share = (attacker: Player, target: Player) =>
      Array.from({ length: ROUNDS }, () => attack(world, attacker, target)).filter(Boolean).length / ROUNDS;
    const [strong, weak] = [share(rook, tamsin), share(tamsin, rook)];
    expect(strong).toBeGreaterThan(0.6);
    // `attackWins` caps the chance at 0.9, so this bound leaves some room for luck over 200
    // fights.
    expect(strong).toBeLessThan(0.95);
    expect(weak).toBeGreaterThan(0.15);
    expect(weak).toBeLessThan(0.6);

    // With the champion in it, `attackWins` decides without a roll, so the share is exactly 1.
    world.champion = tamsin;
    expect(share(tamsin, rook)).toBe(1);
  });
}
