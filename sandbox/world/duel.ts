import type { Player } from './player';
import type { World } from './world';

/** One of two who meet, with what they bring into it. */
interface Side {
  player: Player;
  strength: number;
}

/** Who wins a fight, wherever it is fought: strength counts, the first blow helps, and nobody is sure of it. */
export function attackWins(
  { champion, random }: World,
  attacker: Side,
  target: Side,
  roll: () => number = random,
): boolean {
  if (champion === attacker.player || champion === target.player) return champion === attacker.player;
  const chance = (1.2 * attacker.strength) / (attacker.strength + target.strength);
  return roll() < Math.min(0.9, Math.max(0.15, chance));
}
