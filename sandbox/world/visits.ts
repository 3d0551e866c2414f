import { canBoost } from './boosts';
import { shareEarnings } from './earnings';
import { canGift, giftFor, give } from './gifts';
import { happen } from './happenings';
import type { Player } from './player';
import type { World } from './world';

const COUNTED = ['feed_count', 'history_count', 'message_count'];
const MOST_NEWS = 12;

const favours: ((world: World, ally: Player, player: Player) => void)[] = [
  (world, ally, player) => canGift(world, ally, player) && give(world, ally, player, giftFor(ally, player)),
  (world, ally, player) =>
    canBoost(world, ally, player, 1) && happen(world, 'boost', ally, player, { boost: 1 }),
  (world, ally, player) =>
    canBoost(world, ally, player, 2) && happen(world, 'boost', ally, player, { boost: 2 }),
  (world, ally) => shareEarnings(world, ally, ally.level * 200),
];

const oneOf = <T>(world: World, list: T[]): T | undefined => list[Math.floor(world.random() * list.length)];

/** The world goes on: an ally does the player a favour, or somebody attacks, writes, or asks for help. */
export function bringNews(world: World, player: Player): void {
  const ally = oneOf(world, player.allies);
  const counter = oneOf(world, [...COUNTED, undefined]);
  if (!counter) {
    if (ally) oneOf(world, favours)!(world, ally, player);
    return;
  }
  const count = Math.min(MOST_NEWS, (player.notifications[counter] ?? 0) + 1);
  player.notifications = { ...player.notifications, [counter]: count };
}
