/*
 * Sells and opens item crates, and describes their contents and odds-bearing rarities to the
 * client. Purchases with credits arrive at buy_crate and those from a phone's store at
 * boughtCrate; both end in crateResult, which opens the crates and builds the result card, and
 * both then add the player's crate history. Tiers count from 1, so lookups in TIER_NAMES and the
 * odds lists subtract one.
 */
import {
  CRATE_OFFERS,
  type Crates,
  type OpenedCrate,
  openCrates,
  RARITIES,
  TIER_NAMES,
} from '../world/crates';
import { type Item, itemBy, pictureOf } from '../world/goods';
import type { Player } from '../world/player';
import { sold } from '../world/products';
import { dayName, type Picture } from '../world/record';
import type { World } from '../world/world';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { promised } from './rewards';

const thing = (item: Item, picture: Picture) => ({
  type: item.type,
  src: picture(pictureOf(item)),
  name: item.name,
  att: item.attack,
  def: item.defense,
});

/**
 * Flattens an opened crate into one record per item found, joining the item's own figures with the
 * title, badge and note of its rarity. Consumables set hide_arm.
 */
const payout = ({ found }: OpenedCrate, picture: Picture) =>
  found.map(({ rarity, item }) => ({
    ...thing(item, picture),
    rarity_badge: picture(`rarity_${rarity.key}.png`),
    rarity: rarity.title,
    class: rarity.key,
    sub_title: rarity.note,
    hide_arm: item.type === 'consumable',
  }));

const historyOf = ({ crates }: Player, picture: Picture) =>
  Object.fromEntries(
    crates.map((crate) => [
      crate.id,
      {
        crate_id: crate.id,
        crate_name: `${TIER_NAMES[crate.tier - 1]} Crate`,
        open_date: dayName(crate.at),
        items: payout(crate, picture),
      },
    ]),
  );

/** Master crates, one or three, where the player's phone has a store. */
const crates = (platform: string) => sold(platform, 'itemcrate');

/** The ways to buy crates of a tier, as their cards offer them. */
function moreOf(tier: number, platform: string) {
  // Relies on CRATE_OFFERS holding at least two offers per tier, the single crate before the
  // three. Reordering them would swap the two buttons' prices and ids, and a tier with fewer would
  // fail at the assertions below.
  const [one, three] = CRATE_OFFERS.filter((offer) => offer.tier === tier);
  // Tier 3 also names the store's product for a single crate, which is undefined where the
  // platform sells none.
  return {
    crate_1_id: one!.id,
    crate_1_cost: one!.price,
    crate_1_qty: one!.count,
    crate_2_id: three!.id,
    crate_2_cost: three!.price,
    crate_2_qty: three!.count,
    ...(tier === 3 && { dpp_crate_id: crates(platform)[0]?.sku }),
  };
}

/** What came out, as the card tells of it. */
export function crateResult(ask: PlayerAsk, offer: Crates) {
  const { world, player, picture, platform } = ask;
  // This call does the opening, so crateResult must run once per purchase and after any payment;
  // it isn't a preview.
  const opened = openCrates(world, player, offer);
  return {
    txn_result: true as const,
    header_img: picture(`crate_${offer.tier}.png`),
    crate_month: monthOf(world),
    crate_name: TIER_NAMES[offer.tier - 1]!,
    payout: payout(opened, picture),
    ...moreOf(offer.tier, platform),
  };
}

/** A crate from the phone's store. */
export function boughtCrate(ask: PlayerAsk, product: string) {
  // The store's list runs one crate, then three, so a product at index 1 means three. Index 0
  // counts as one crate, and so does -1, for a product the list doesn't have.
  const count = crates(ask.platform).findIndex(({ sku }) => sku === product) === 1 ? 3 : 1;
  // The spread is evaluated before the history, so the history is read after the crates have been
  // opened.
  return { ...crateResult(ask, { tier: 3, count }), crate_history: historyOf(ask.player, ask.picture) };
}

/**
 * World time is in seconds and Date wants milliseconds, hence the factor. The month's name follows
 * the time zone of the machine this runs on.
 */
const monthOf = (world: World): string =>
  new Date(world.now() * 1000).toLocaleDateString('en-US', { month: 'long' });

/**
 * Turns each offer's id into a field such as id plus '_cost', worked out once at load. The cast
 * restores the exact field names, which Object.fromEntries reduces to plain strings.
 */
const prices = Object.fromEntries(CRATE_OFFERS.map(({ id, price }) => [`${id}_cost`, price])) as Record<
  `${(typeof CRATE_OFFERS)[number]['id']}_cost`,
  number
>;

export const crateActions = answering<PlayerAsk>()({
  get_crate_list(ask) {
    const { player, picture, platform } = ask;
    const [one, three] = crates(platform);
    // Store products are added as they exist, so a platform without them gets neither dpp field.
    return {
      ...prices,
      crate_src_1: picture('crate_1.png'),
      crate_src_2: picture('crate_2.png'),
      crate_src_3: picture('crate_3.png'),
      crate_src_3_3: picture('crate_3_3.png'),
      ...(one && { dpp_crate_3_1: one.sku }),
      ...(three && { dpp_crate_3_3: three.sku }),
      crate_history: historyOf(player, picture),
      ...promised(ask),
    };
  },

  get_crate_items({ world, player, picture, platform, args: [tier] }) {
    // Missing, zero or unreadable tiers become 1 and larger ones are held at 3: '2' stays 2, '7'
    // gives 3, 'x' gives 1. The rarities are then filtered by this tier's odds, so those with no
    // chance in it aren't shown.
    const number = Math.min(3, Math.max(1, Number(tier) || 1));
    return {
      crate_title: TIER_NAMES[number - 1]!,
      crate_month: monthOf(world),
      crate_tier: TIER_NAMES[number - 1]!,
      crate_image_src: picture(`crate_${number}.png`),
      ...moreOf(number, platform),
      tiers: RARITIES.filter(({ odds }) => odds[number - 1]! > 0).map(({ key, title, note, items }) => {
        const things = items.map((id) => {
          // Items the player has none of may be absent from the map, so absence counts as 0.
          const own = player.items.get(id) ?? 0;
          return { ...thing(itemBy(id), picture), owned: own > 0, own_qty: own };
        });
        return {
          class: key,
          title,
          sub_title: note,
          rarity_badge: picture(`rarity_${key}.png`),
          own_any: things.some(({ owned }) => owned),
          items: things,
        };
      }),
    };
  },

  buy_crate(ask) {
    const { player, args } = ask;
    const offer = CRATE_OFFERS.find(({ id }) => id === args[0]);
    if (!offer) return { txn_result: false, msg: 'These crates are gone.' };
    // Both refusals come before the payment and the opening, so a refused purchase leaves credits
    // and crates alone.
    if (player.credits < offer.price) return { txn_result: false, msg: 'You need more Relief Credits.' };
    player.spendCredits(offer.price, 'item_crate');
    return { ...crateResult(ask, offer), crate_history: historyOf(player, ask.picture) };
  },
});
