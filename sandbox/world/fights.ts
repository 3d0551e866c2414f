import { countDeeds } from './achievements';
import { adrenalineOf } from './boosts';
import { attackWins } from './duel';
import { shareEarnings } from './earnings';
import { strengthOf } from './goods';
import { happen } from './happenings';
import type { Player, Rivalry } from './player';
import type { World } from './world';

/** Below this share of their health nobody can fight. */
const WEAK = 0.1;
const LOOT_SHARE = 0.02;
/** Whoever carries a fortune loses little more than others. */
const MOST_LOOT_PER_LEVEL = 40;
const BOOST_PER_POINT = 5;
/** In percent. */
const ADRENALINE = 5;
/** The share of their health that an ambush or a trap costs whoever runs into it. */
const AMBUSH_HURT = 0.08;

export interface Bounty {
  target: Player;
  payer: Player;
  amount: number;
  code: string;
}

/** How many heads there is always a price on, where people live by themselves. */
const WANTED = 4;

export function placeBounty(world: World, payer: Player, target: Player, amount: number): void {
  const code = `${target.id}-${world.bounties.length + 1}-${world.now()}`;
  world.bounties = [{ target, payer, amount, code }, ...world.bounties];
  happen(world, 'bounty', payer, target, { amount });
}

/** People put prices on each other's heads, so that hunters find work. */
export function quarrel(world: World, people: Player[]): void {
  const safe = people.filter((one) => !isDead(one) && !world.bounties.some(({ target }) => target === one));
  const missing = Math.max(0, WANTED - world.bounties.length);
  for (let count = 1; count <= missing && safe.length > 0; count += 1) {
    placeBounty(world, people[count]!, safe.pop()!, 5_000 * count);
  }
}

export interface Fight {
  won: boolean;
  cash: number;
  experience: number;
  /** What each side lost. */
  hurt: number;
  damage: number;
  /** What the attacker lost on top of it to what the other one had set for them. */
  trapped: number;
  attack: number;
  defense: number;
}

export const isDead = ({ health }: Player): boolean => health.value === 0;
export const isWeak = ({ health }: Player): boolean => health.value < health.max * WEAK;

/** In percent, for the stamina that is spent beyond the one point that every attack costs. */
export const boostOf = (extra: number): number => extra * BOOST_PER_POINT;

/** Somebody attacks, and both are marked by it: whoever loses bleeds more. In a lesson it's settled who wins. */
export function fight(world: World, attacker: Player, target: Player, extra = 0, lesson?: boolean): Fight {
  const boost = boostOf(extra) + (adrenalineOf(attacker) ? ADRENALINE : 0);
  const attack = Math.round(strengthOf(attacker).attack * (1 + boost / 100));
  const { defense } = strengthOf(target);
  const won =
    lesson ??
    attackWins(world, { player: attacker, strength: attack }, { player: target, strength: defense });
  const wound = (player: Player, share: number) => {
    const points = Math.ceil(player.health.max * share * (0.8 + world.random() * 0.4));
    return player.health.lose(points);
  };
  const damage = wound(target, won ? 0.22 : 0.06);
  const hurt = wound(attacker, won ? 0.04 : 0.12);
  const [winner, loser] = won ? [attacker, target] : [target, attacker];
  const cash = Math.min(loser.level * MOST_LOOT_PER_LEVEL, Math.floor(loser.cash * LOOT_SHARE));
  loser.cash -= cash;
  winner.cash += cash;
  const experience = won ? 4 + Math.floor(target.level / 4) : 0;
  attacker.learn(experience);
  remember(attacker, target, won, world.now());
  remember(target, attacker, !won, world.now());
  shareEarnings(world, winner, cash);
  happen(world, 'attack', attacker, target, { won, cash, damage });
  if (won) {
    countDeeds(attacker, 'wins');
    if (isDead(target)) countDeeds(attacker, 'kills');
  }
  return { won, cash, experience, hurt, damage, trapped: spring(world, attacker, target), attack, defense };
}

/** What somebody has set for whoever attacks them goes off. Gives the health that it takes. */
function spring(world: World, attacker: Player, target: Player): number {
  const set = target.ambushes.get(attacker);
  const sprung = [...(set?.count ? ['ambush'] : []), ...(set?.trap ? ['booby trap'] : [])];
  if (!set || sprung.length === 0 || isDead(attacker)) return 0;
  const lost = attacker.health.lose(Math.ceil(attacker.health.max * AMBUSH_HURT * sprung.length));
  target.ambushes.set(attacker, { ...set, count: Math.max(0, set.count - 1), trap: false });
  happen(world, 'trapped', attacker, target, { traps: sprung, lost });
  return lost;
}

/** Whom somebody keeps fighting. Allies are none any more. */
export const rivalsOf = ({ rivals, allies }: Player): [Player, Rivalry][] =>
  [...rivals].filter(([rival]) => !allies.includes(rival));

function remember(player: Player, other: Player, won: boolean, at: number): void {
  const before = player.rivals.get(other) ?? { wins: 0, losses: 0, at, folded: false };
  const { wins, losses, folded } = before;
  player.rivals.set(other, { wins: wins + Number(won), losses: losses + Number(!won), at, folded });
}
