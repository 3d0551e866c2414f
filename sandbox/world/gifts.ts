/*
 * Lets allies give each other items, within what the giver's level opens and once in 24 hours for
 * each ally. A gift is recorded as a happening, which the daily limit is read from, and the item
 * reaches the other side when they accept.
 */
import { addTo } from './counts';
import { findItem, type Item, items } from './goods';
import { doneTo, type Happening, happen, settle } from './happenings';
import type { Player } from './player';
import { DAY } from './time';
import type { World } from './world';

export const WISHES = 5;

/**
 * Each id has to exist in items: an unknown one would leave a hole that findGift trips over.
 */
const tier = (id: string, title: string, ids: string[]) => ({
  id,
  title,
  gifts: ids.map((item) => items.find((one) => one.id === item)!),
});

export const giftTiers = [
  tier('tier_1', 'Pocket Gifts', ['13', '8', '1', '14', '3', '2']),
  tier('tier_2', 'Field Gear', ['6', '4', '5', '11']),
  tier('tier_3', 'Heavy Gear', ['7', '9', '12']),
];
/**
 * The first, the Molotov, has no level, so giftFor can fall back on it for anybody.
 */
const gifts = giftTiers.flatMap((one) => one.gifts);

export const isLocked = (player: Player, { level = 0 }: Item): boolean => level > player.level;

/** What somebody may give away. */
export const findGift = (player: Player, id: string | undefined): Item | undefined =>
  gifts.find((gift) => gift.id === id && !isLocked(player, gift));

/** Each ally gets one gift a day. */
export const canGift = (world: World, player: Player, ally: Player | undefined): ally is Player =>
  ally !== undefined &&
  player.allies.includes(ally) &&
  !doneTo(world, ally, 'gift').some(({ by, at }) => by === player && at > world.now() - DAY);

/**
 * Checks nothing itself; findGift and canGift have to be asked before.
 */
export const give = (world: World, player: Player, ally: Player, item: Item): void =>
  happen(world, 'gift', player, ally, { item: item.id });

/** Whoever sends one back picks a wish of the other side, or else something small. */
export const giftFor = (player: Player, ally: Player): Item =>
  ally.wishlist.map((id) => findGift(player, id)).find(Boolean) ?? gifts[0]!;

/**
 * Accepting earns 200 points, up to 1,000 a day; the item comes even when no points do.
 */
export function acceptGift(player: Player, gift: Happening<'gift'>): Item {
  settle(gift);
  player.gamerPoints.earn('friend_helped');
  addTo(player.items, gift.item);
  return findItem(gift.item)!;
}
