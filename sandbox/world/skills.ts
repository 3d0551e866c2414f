/*
 * Prices what skill points can raise, and turns the same table into button fields for the player's
 * record. Raising checks no level and takes no skill points; both are left to the caller.
 */
import type { Skills } from '../../src/contract/player';
import type { Player } from './player';

/** What a skill point buys, and from which level on. */
export const SKILLS: Record<
  string,
  { price: number; level: number; raise(player: Player, points: number): void }
> = {
  en: { price: 1, level: 1, raise: (player, points) => player.energy.grow(points) },
  st: { price: 2, level: 1, raise: (player, points) => player.stamina.grow(points) },
  hp: { price: 1, level: 2, raise: (player, points) => player.health.grow(10 * points) },
  att: {
    price: 1,
    level: 2,
    raise: (player, points) => {
      player.attack += points;
    },
  },
  def: {
    price: 1,
    level: 2,
    raise: (player, points) => {
      player.defense += points;
    },
  },
};

/** The buttons of the allocator, as the player's record carries them. */
export function skillsOf(player: Player): Skills {
  const fields = Object.entries(SKILLS).flatMap(([name, { price, level }]) => {
    // The text is the number of points bought, not their cost: five of `st` cost 2 * 5 = 10 skill
    // points, so with 9 that button is disabled.
    const button = (size: 'min' | 'max', points: number) => ({
      type: `${name}-${size}`,
      class: 'red',
      text: String(points),
      disabled: player.level < level || player.skillPoints < price * points,
    });
    return [
      [`${name}_action`, [button('min', 1), button('max', 5)]],
      [`${name}_unlocked`, player.level >= level],
    ];
  });
  // The keys are put together at run time, so the cast hides a missing or misspelt field from the
  // compiler.
  return Object.fromEntries(fields) as Skills;
}
