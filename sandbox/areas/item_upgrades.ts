/*
 * Shows what the next level of an item brings and costs, starts upgrades and lists those under
 * way. Upgrades belong to the key from `itemGoods`, not to the item object, and that key links the
 * level, the running upgrades and the list here. The plain and the quick upgrade share one handler
 * and differ only in the function that does the work.
 */
import type { ItemType } from '../../src/contract/items';
import { findItem, inventoryOf, itemGoods, pictureOf } from '../world/goods';
import { grouped } from '../world/record';
import { levelOf, terms, upgrade, upgradeNow, worthAt } from '../world/upgrades';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { itemRecord, TYPES } from './item_record';
import { upgradeDone, upgradeTerms } from './upgrades';

const byType = <T>(of: (type: ItemType) => T) =>
  Object.fromEntries(TYPES.map((type) => [type, of(type)])) as Record<ItemType, T>;

/**
 * `start` returns the reason if it refuses and nothing if it succeeds.
 */
const upgrading = (start: typeof upgrade) => (ask: PlayerAsk) => {
  const { player, args } = ask;
  const item = findItem(args[0]);
  if (!item || !player.items.get(item.id)) return refuse({ msg: "You don't own that." });
  // Taken before `start` changes the player, since the answer reports the price and terms of this
  // upgrade.
  const before = terms(player, itemGoods(item));
  const refused = start(player, itemGoods(item));
  if (refused) return refuse(refused);
  const cost = { price: grouped(before.cash_cost) };
  return {
    response: {
      txn: true as const,
      msg: '',
      item: { ...itemRecord(ask, item), ...upgradeDone(player, itemGoods(item), before), cost },
    },
  };
};

export const itemUpgradeActions = answering<PlayerAsk>()({
  get_inventory_upgrade_cost({ player, args: [id], picture }) {
    const item = findItem(id);
    if (!item) return null;
    const level = levelOf(player, itemGoods(item).key);
    const at = (next: number) => ({
      level: next,
      atk: worthAt(item.attack, next),
      def: worthAt(item.defense, next),
      src: picture(pictureOf(item)),
    });
    // The differences compare two neighboring levels: 20 attack now and 22 next gives an
    // `atk_diff` of 2.
    const [current, next] = [at(level), at(level + 1)];
    return {
      inv_id: item.id,
      type: item.type,
      name: item.name,
      current,
      next: { ...next, atk_diff: next.atk - current.atk, def_diff: next.def - current.def },
      ...upgradeTerms(player, itemGoods(item)),
    };
  },

  do_inventory_upgrade: upgrading(upgrade),
  do_inventory_quick_upgrade: upgrading(upgradeNow),

  inventory_upgrades(ask) {
    const { player } = ask;
    // The `upgrade!` further down relies on this filter: only items with a running upgrade get
    // that far.
    const running = inventoryOf(player).filter((item) => player.upgrades.has(itemGoods(item).key));
    return {
      txn: true,
      types: TYPES,
      parts: byType((type) => ({ qty: player.parts[type] })),
      in_progress: byType((type) => {
        // A type with nothing under way answers `false`, not an empty list.
        const of = running
          .filter((item) => item.type === type)
          .map((item) => itemRecord(ask, item))
          .map(({ id, name, next, upgrade }) => ({ id, name, next: { lvl: next.lvl }, upgrade: upgrade! }));
        return of.length > 0 && of;
      }),
    };
  },
});
