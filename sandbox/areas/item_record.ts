/*
 * Builds the description of one item that the inventory, upgrade and loyalty answers share. It
 * reads counts, level and price at the moment of the call, so callers that change the player must
 * do so first.
 */
import { type Item, itemGoods, pictureOf, strengthFrom } from '../world/goods';
import { type Price, priceOf } from '../world/offers';
import { grouped } from '../world/record';
import { levelOf, worthAt } from '../world/upgrades';
import type { PlayerAsk } from './area';
import { levelName, upgradeState } from './upgrades';

export const TYPES = ['weapon', 'armor', 'vehicle', 'consumable'] as const;

const priceTag = ({ amount, credits }: Price) => ({
  price: grouped(amount),
  price_num: amount,
  icon: credits ? ('credit' as const) : ('cash' as const),
  name_short: credits ? 'RC' : '',
});

/** An item as lists and offers show it. */
export function itemRecord({ world, player, picture }: PlayerAsk, item: Item) {
  const { id, name, type, cost, upkeep, level = 1 } = item;
  const price = priceOf(world, item);
  const own = player.items.get(id) ?? 0;
  const goods = itemGoods(item);
  const at = levelOf(player, goods.key);
  const src = picture(pictureOf(item));
  const { attack, defense } = strengthFrom(player, item);
  // Fields that don't apply are left out, not sent empty: `sell` needs a cash cost, `locked` a
  // level above the player's. `next` is worked out from the item's base values one level up, while
  // `att` and `def` come from `strengthFrom`.
  return {
    id,
    name,
    src,
    type,
    att: `${attack} Attack`,
    def: `${defense} Defense`,
    own: String(own),
    lvl: levelName(at),
    level,
    ...(level > player.level && { locked: true }),
    ...(price && { cost: priceTag(price) }),
    ...(upkeep && { upkeep: grouped(upkeep) }),
    ...(cost && { sell: true }),
    next: {
      lvl: levelName(at + 1),
      src,
      atk: worthAt(item.attack, at + 1),
      def: worthAt(item.defense, at + 1),
    },
    ...upgradeState(player, goods, own),
  };
}
