/*
 * Shows the player's goods, buys and sells them, and explains what a single item would change. A
 * purchase first tries the items sold for loyalty points, then takes a price from the offers, lets
 * `canBuy` judge it, and only then moves money and goods. Both trades write to the player's and,
 * for purchases, the world's counts before they build the answer, so the figures sent back already
 * include the trade. `gainFrom` feeds both the signed differences on the card and the hint to arm
 * the item.
 */
import { addTo } from '../world/counts';
import {
  armedItems,
  findItem,
  type Item,
  incomeOf,
  inventoryOf,
  itemBy,
  pictureOf,
  type Strength,
  squadStrength,
  strengthFrom,
  strengthIn,
  strengthOf,
  upkeepOf,
} from '../world/goods';
import { dropSold, isLocked, SLOTS } from '../world/loadouts';
import { offerFields, type Price, priceOf } from '../world/offers';
import type { Player } from '../world/player';
import { grouped } from '../world/record';
import { leaveStage } from '../world/tutorial';
import type { World } from '../world/world';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { armingOf } from './hired';
import { itemRecord } from './item_record';
import { buyKeepsake, keepsakeInfo } from './loyalty';
import { NO_CREDITS } from './refills';

/** What the squad carries into a fight, and how much it could. */
function stats(player: Player) {
  // Consumables enter neither sum: the totals add up weapons, armor and vehicles only.
  const carried = armingOf(player);
  return {
    ...carried,
    user_item_count: carried.weapon_count + carried.armor_count + carried.vehicle_count,
    max_items: carried.max_weapons + carried.max_armor + carried.max_vehicles,
  };
}

/**
 * The item with this id must have a price in credits, because the intro hands out exactly that
 * amount and the `!` there checks nothing.
 */
const FIRST_VEHICLE = '10';

/** What the player would gain by taking it into the loadout in use. */
function gainFrom(player: Player, item: Item): Strength {
  const { attack, defense } = strengthFrom(player, item);
  const held = armedItems(player).filter(({ type }) => type === item.type);
  // The index is the place within all of `SLOTS`, which is what `isLocked` gets. Filtering by type
  // first and counting afterwards would ask about the wrong slots.
  const places = SLOTS.filter((type, index) => type === item.type && !isLocked(player, index));
  // Sorted by attack plus defense, weakest first. With 30/10 and 20/15 held, the sums are 40 and
  // 35, so 20/15 is the one to replace.
  const [worst] = held
    .map((other) => strengthFrom(player, other))
    .sort((a, b) => a.attack + a.defense - b.attack - b.defense);
  // With a free place, or nothing of the type held, the whole strength is gained. Otherwise the
  // weakest makes room: 40/5 in place of 20/15 gives +20 attack and -10 defense.
  if (!worst || held.length < places.length) return { attack, defense };
  return { attack: attack - worst.attack, defense: defense - worst.defense };
}

function gain(player: Player, item: Item) {
  const { attack, defense } = gainFrom(player, item);
  // Zero gets a plus sign too, as "+0"; negative numbers bring their own sign.
  const signed = (value: number) => (value < 0 ? String(value) : `+${value}`);
  return {
    att_diff: signed(attack),
    def_diff: signed(defense),
    att_diff_neg: attack < 0,
    def_diff_neg: defense < 0,
  };
}

/**
 * One value may drop as long as the sum rises: +20 and -10 is worth it, +10 and -10 isn't.
 */
function isWorthArming(player: Player, item: Item): boolean {
  const { attack, defense } = gainFrom(player, item);
  return item.type !== 'consumable' && !armedItems(player).includes(item) && attack + defense > 0;
}

/**
 * The literal 0 lets the compiler tell a refusal from the literal 1 of a purchase that may go
 * ahead.
 */
const forbid = <Why extends object>(why: Why) => ({ txn_result: 0 as const, ...why });

/**
 * The first check that fails gives the reason: no price, then level, then money, then upkeep. It
 * changes nothing, so the item card can ask as well, for a count of one.
 */
function canBuy(player: Player, item: Item, price: Price | undefined, count = 1) {
  const { upkeep = 0, level = 1 } = item;
  if (!price) return forbid({ msg: `Nobody sells ${count > 1 ? 'so many' : 'that'} any more.` });
  const { amount, credits } = price;
  const short = amount * count - (credits ? player.credits : player.cash);
  if (level > player.level) return forbid({ msg: `It unlocks at level ${level}.` });
  if (short > 0) return forbid({ diff: grouped(short), msg: credits ? NO_CREDITS : 'You need more cash.' });
  // Upkeep counts for the whole order: with 50 of income to spare, one item at 30 passes and two
  // are refused. Items without upkeep pass even if nothing is to spare.
  if (upkeep * count > incomeOf(player) - upkeepOf(player) && upkeep > 0) {
    return forbid({ error_code: '2' as const, msg: 'Your properties earn too little for its upkeep.' });
  }
  return { txn_result: 1 as const, msg: '' };
}

/**
 * The second argument as a whole number of at least 1: "3.7" gives 3, while "0", "-4", plain words
 * and a missing argument give 1.
 */
const countIn = ([, count]: string[]): number => Math.max(1, Math.floor(Number(count)) || 1);

function stockAfter(world: World, item: Item) {
  const { is_qty, rem } = offerFields(world, item);
  return is_qty && { is_qty, rem: rem || 0 };
}

export const inventoryActions = answering<PlayerAsk>()({
  load_inventory_new(ask) {
    const { player } = ask;
    if (player.stage === 'inventory_intro') {
      // Leaving the stage and paying the credits belong together: the stage is the condition for
      // the gift.
      leaveStage(player, 'inventory_intro');
      player.earnCredits(itemBy(FIRST_VEHICLE).credits!);
    }
    return {
      stats: stats(player),
      inventory: { items: inventoryOf(player).map((item) => itemRecord(ask, item)) },
    };
  },

  do_item_buy_new(ask) {
    const { world, player, args, picture } = ask;
    const item = findItem(args[0]);
    if (!item) return refuse({ msg: 'Nobody sells that.' });
    const count = countIn(args);
    // `false` means the item isn't sold for points and the purchase goes on below. Anything else,
    // a refusal too, is the final answer.
    const keepsake = buyKeepsake(ask, count);
    if (keepsake) return { ...keepsake, stats: stats(player) };
    // The price is per piece, but depends on the count: there may be none for so many.
    const price = priceOf(world, item, count);
    const { txn_result, ...why } = canBuy(player, item, price, count);
    // Who lacks credits is told so in words only.
    if (!price || !txn_result) return refuse(price?.credits ? { msg: why.msg, purchase_type: 'offer' } : why);
    const paid = price.amount * count;
    // `canBuy` has compared the same total with the same purse, so neither payment exceeds what
    // the player has.
    if (price.credits) player.spendCredits(paid, 'item');
    else player.cash -= paid;
    addTo(player.items, item.id, count);
    addTo(world.sold, item.id, count);
    if (item.type === 'vehicle') leaveStage(player, 'inventory_gift');
    // Read after the item was added, so that `own` includes what was just bought.
    const { own, up, up_max } = itemRecord(ask, item);
    return {
      response: {
        txn: true,
        msg: `You got ${count === 1 ? '' : `${count} x `}${item.name}.`,
        id: item.id,
        own,
        up,
        up_max,
        image: picture(pictureOf(item)),
        cost: grouped(paid),
        purchase_type: price.credits ? 'offer' : 'cash',
        ...gain(player, item),
        should_arm: isWorthArming(player, item),
        ...stockAfter(world, item),
      },
      stats: stats(player),
    };
  },

  do_item_remove(ask) {
    const { player, args, picture } = ask;
    const item = findItem(args[0]);
    const own = (item && player.items.get(item.id)) ?? 0;
    // Asking for more than one owns sells what is there: 5 wanted and 3 owned makes 3. An unknown
    // item counts as 0 owned and is refused below.
    const count = Math.min(own, countIn(args));
    if (!item?.cost || count === 0) return refuse({ msg: 'You have none to sell.' });
    // Half the price is rounded down per piece, before multiplying: three items at 25 bring 3 x 12
    // = 36, not 37.
    const paid = Math.floor(item.cost / 2) * count;
    player.cash += paid;
    player.items.set(item.id, own - count);
    // Only when the last piece goes does the item have to leave the loadouts too.
    if (own === count) dropSold(player, item.id);
    const record = itemRecord(ask, item);
    return {
      response: {
        txn: true,
        msg: `You sold ${count === 1 ? '' : `${count} x `}${item.name} for $${grouped(paid)}.`,
        id: item.id,
        own: record.own,
        up: record.up,
        up_max: record.up_max,
        image: picture(pictureOf(item)),
      },
      stats: stats(player),
    };
  },

  get_inventory_item_info(ask) {
    const { world, player, args } = ask;
    const item = findItem(args[0]);
    if (!item) return null;
    const all = strengthOf(player);
    const squad = squadStrength(player);
    // The armed items of the same type as the one shown, taken together.
    const ofType = strengthIn(
      player,
      armedItems(player).filter(({ type }) => type === item.type),
    );
    // The personal part is what remains after squad and type: 500 in total, 120 from the squad and
    // 80 from the type leave 300. In `item_stats` later spreads win, so `keepsakeInfo`, coming
    // last, replaces `cost` and `can_buy` for items sold for points and adds nothing for others.
    return {
      player_stats: {
        personal_att: grouped(all.attack - squad.attack - ofType.attack),
        personal_def: grouped(all.defense - squad.defense - ofType.defense),
        type_att: grouped(ofType.attack),
        type_def: grouped(ofType.defense),
        ...(squad.attack + squad.defense > 0 && {
          squad_att: grouped(squad.attack),
          squad_def: grouped(squad.defense),
        }),
        total_att: grouped(all.attack),
        total_def: grouped(all.defense),
      },
      item_stats: {
        ...itemRecord(ask, item),
        ...offerFields(world, item),
        ...gain(player, item),
        can_buy: canBuy(player, item, priceOf(world, item)),
        ...keepsakeInfo(player, item.id),
      },
    };
  },
});
