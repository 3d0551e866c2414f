import { canBoost } from './boosts';
import { shareEarnings } from './earnings';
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

const oneOf = <T>(world: World, list: T[]): T | undefined => list[Math.floor(world.random() * list.length)];

/** The world goes on: an ally does the player a favour or asks for one, or somebody attacks or writes. */
export function bringNews(world: World, player: Player): void {
  const ally = oneOf(world, player.allies);
  const rival = oneOf(world, [...player.rivals.keys()]);
  const news = [
    () => ally && oneOf(world, favours)!(world, ally, player),
    () => ally && callForHelp(world, ally),
    () => rival && happen(world, 'attack', rival, player, { won: false, cash: 0, damage: 0 }),
    () => ally && world.letters.chat(ally, player),
  ];
  oneOf(world, news)!();
}

/** With one of the outbreaks where they are. */
export function callForHelp(world: World, player: Player): void {
  const { id } = oneOf(world, placeOf(player).jobs)!;
  happen(world, 'help_wanted', player, undefined, { job: id, helpers: [] });
}
