import { canBoost } from './boosts';
import { oneOf } from './dice';
import { shareEarnings } from './earnings';
import { isOpen } from './features';
import { fight, rivalsOf } from './fights';
import { canGift, giftFor, give } from './gifts';
import { happen } from './happenings';
import { placeOf } from './places';
import type { Player } from './player';
import type { World } from './world';

const favours: ((world: World, ally: Player, player: Player) => void)[] = [
  (world, ally, player) => canGift(world, ally, player) && give(world, ally, player, giftFor(ally, player)),
  (world, ally, player) =>
    canBoost(world, ally, player, 1) && happen(world, 'boost', ally, player, { boost: 1 }),
  (world, ally, player) =>
    canBoost(world, ally, player, 2) && happen(world, 'boost', ally, player, { boost: 2 }),
  (world, ally) => shareEarnings(world, ally, ally.level * 200),
];

/** Nobody acts for those who play themselves. */
const isFree = ({ isCast }: Player): boolean => isCast;

const attackersOf = (player: Player): Player[] =>
  rivalsOf(player)
    .map(([rival]) => rival)
    .filter(isFree);

/** The world goes on: an ally does the player a favour or asks for one, or somebody attacks or writes. */
export function bringNews(world: World, player: Player): void {
  const ally = oneOf(player.allies.filter(isFree), world.random);
  const rival = oneOf(attackersOf(player), world.random);
  // Whoever only looks on isn't beaten to death.
  const isFit = !player.stage && player.health.value > player.health.max / 2;
  const news = [
    () => ally && oneOf(favours, world.random)!(world, ally, player),
    () => ally && callForHelp(world, ally),
    () => rival && isFit && fight(world, rival, player),
    () => ally && isOpen('messages', player) && world.letters.chat(ally, player),
  ];
  oneOf(news, world.random)!();
}

const MOST_VISITORS = 3;
/** Experience for each of them who is fended off. */
const FENDED_OFF = 7;

/** Some rivals have come by while the player was away. Their wounds have healed by now. */
export function comeBy(world: World, player: Player) {
  const visitors = attackersOf(player).slice(0, MOST_VISITORS);
  const wins = visitors.filter((rival) => !fight(world, rival, player).won).length;
  const experience = wins * FENDED_OFF;
  player.health.fill();
  player.learn(experience);
  return { offline_attacks: visitors.length, offline_wins: wins, experience_earned: experience };
}

/** With one of the outbreaks where they are. */
export function callForHelp(world: World, player: Player): void {
  const { id } = oneOf(placeOf(player).jobs, world.random)!;
  happen(world, 'help_wanted', player, undefined, { job: id, helpers: [] });
}
