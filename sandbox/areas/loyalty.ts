/*
 * Sells keepsakes for loyalty points and shows the tiers that unlock them. Two separate figures
 * are at work: `points` can be spent, while progress towards the next tier is measured by
 * `earned`. The inventory's buying and item info call the two exported functions, so an item sold
 * for points goes through the same requests as one sold for money.
 */
import { addTo } from '../world/counts';
import { pictureOf } from '../world/goods';
import { keepsakes, LOYALTY_TIERS, tierOf } from '../world/loyalty';
import type { Player } from '../world/player';
import { grouped } from '../world/record';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { itemRecord } from './item_record';

/** Bought like any other item, but for points. False for what isn't sold for them. */
export function buyKeepsake(ask: PlayerAsk, count: number) {
  const { player, args, picture } = ask;
  const item = keepsakes.find(({ id }) => id === args[0]);
  if (!item) return false;
  const price = item.points * count;
  // Zero or less means there is enough: three at 40 cost 120, so with 100 points 20 are missing.
  const missing = price - player.loyalty.points;
  // The tier is checked first, so a player short of both hears about the tier. Both checks precede
  // the first change.
  if (item.tier > tierOf(player)) return refuse({ msg: 'Your tier is too low for that.' });
  if (missing > 0) return refuse({ diff: grouped(missing), purchase_type: 'loyalty' as const });
  // Only `points` goes down. Leaving `earned` as it is keeps a purchase from setting back the
  // progress shown.
  player.loyalty.points -= price;
  addTo(player.items, item.id, count);
  return {
    response: {
      txn: true as const,
      msg: `You got ${count === 1 ? '' : `${count} x `}${item.name}.`,
      id: item.id,
      own: String(player.items.get(item.id)),
      image: picture(pictureOf(item)),
      cost: grouped(price),
      purchase_type: 'loyalty' as const,
      user_lp_available: player.loyalty.points,
    },
  };
}

/** What the card of such an item says of its price. */
export function keepsakeInfo(player: Player, id: string) {
  const item = keepsakes.find((each) => each.id === id);
  // The item card spreads this result, so `undefined` adds no fields to items sold for money.
  if (!item) return undefined;
  const missing = item.points - player.loyalty.points;
  // `can_buy` looks at the points for a single piece and nothing else; a tier that is too low
  // shows in `locked`.
  return {
    cost: { price: grouped(item.points), price_num: item.points, icon: 'loyalty' as const, name_short: 'LP' },
    tier: LOYALTY_TIERS[item.tier]!.name,
    locked: item.tier > tierOf(player),
    can_buy: missing > 0 ? { txn_result: 0 as const, diff: grouped(missing) } : { txn_result: 1 as const },
  };
}

export const loyaltyActions = answering<PlayerAsk>()({
  load_loyalty(ask) {
    const { player } = ask;
    const tier = tierOf(player);
    // At the top tier there is no next one, and the answer then leaves out its name and
    // percentage.
    const [now, next] = [LOYALTY_TIERS[tier]!, LOYALTY_TIERS[tier + 1]];
    // Progress is measured within the tier: from 100 to 300, with 150 earned, it is 50 of 200, so
    // 25 percent. In the offers, `cost` and `locked` come after the item record and replace what
    // it says of price and level.
    return {
      lp_available: player.loyalty.points,
      loyalty_tiers: LOYALTY_TIERS.map(({ name }) => name),
      tier,
      tier_name: now.name,
      ...(next && {
        next_tier_name: next.name,
        next_tier_percent: Math.floor((100 * (player.loyalty.earned - now.from)) / (next.from - now.from)),
      }),
      loyalty_offers: LOYALTY_TIERS.map(({ name }, index) => ({
        tier: index,
        tier_name: name,
        offers: keepsakes
          .filter((item) => item.tier === index)
          .map((item) => ({
            ...itemRecord(ask, item),
            cost: item.points,
            is_loyalty: true as const,
            locked: index > tier,
          })),
      })),
    };
  },

  get_loyalty_info: ({ player }) => ({
    user_tier: tierOf(player),
    user_tier_name: LOYALTY_TIERS[tierOf(player)]!.name,
    tier_info_data: LOYALTY_TIERS.map(({ name, from, bonus }, tier) => ({
      tier,
      tier_name: name,
      loyalty_desc: `Earn <b>${grouped(from)}</b> %s to get here.`,
      bonus_desc: bonus
        ? `Every purchase brings <b>${bonus}%</b> more points.`
        : 'Every purchase brings points.',
    })),
  }),
});
