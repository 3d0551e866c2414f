import type { Item, Traded } from '../../../contract/items';
import { told } from '../../../plugins/given';
import { progressOf } from '../upgrades/upgrade';

const AMOUNTS = [1, 2, 3, 4, 5, 10, 20];

export const firstWord = (text: string): string => text.split(' ', 1)[0]!;

const owns = ({ own }: Item): boolean => Number(own) > 0;

export const isPremium = ({ cost }: Item): boolean => cost?.icon === 'credit';

/** What costs credits is bought from its card. */
const isBoughtInList = (item: Item): boolean => Boolean(item.cost) && !isPremium(item) && !item.locked;

/** Several at once are bought and sold in the list only. */
export const comesInAmounts = (item: Item): boolean =>
  !item.sale_type && (Boolean(item.sell) || isBoughtInList(item));

/** A row of the inventory. `amount` is what the player chose last. */
export function itemRow(item: Item, amount = 1) {
  const running = item.upgrade && progressOf(item.upgrade);
  // Whoever has got hold of a thing can use it, before they may buy one.
  const usable = !item.locked || owns(item);
  const can_upgrade = usable && item.up && !item.up_max;
  return {
    ...item,
    att_val: firstWord(item.att),
    def_val: firstWord(item.def),
    usable,
    has_item: owns(item),
    counted: item.own !== undefined,
    premium: isPremium(item),
    running,
    upgrade: can_upgrade && !running,
    view: can_upgrade && running,
    has_amounts: comesInAmounts(item),
    amounts: AMOUNTS.map((value) => ({ value, chosen: value === amount })),
    buys: isBoughtInList(item),
  };
}

/** What was on offer for a while, and no longer is. */
export const hasEnded = ({ e_ts }: Pick<Item, 'e_ts'>): boolean => e_ts !== undefined && Number(e_ts) <= 0;

/** Of what there were few of, none is left. */
export const isSoldOut = ({ rem }: Pick<Item, 'rem'>): boolean => rem !== undefined && Number(rem) <= 0;

/** A row among the shop's offers. */
export function offerRow(item: Item) {
  const { lt_type = '', disc_tag, rem, save = 0, e_ts, exp } = item;
  const sold_out = item.sale_type === 'qty' && isSoldOut(item);
  const expired = !sold_out && hasEnded(item);
  const price = item.stockpile_sale ? item.cost?.price_num : item.cost?.price;
  return {
    ...item,
    saving: item.sale_type === 'sale' && save > 0,
    discount_tag: ['singleton', 'lmt_time_singleton'].includes(lt_type) && disc_tag,
    ends: e_ts === undefined ? exp : '0:00',
    has_item: owns(item),
    sold_out,
    expired,
    stock: rem !== undefined && !isSoldOut(item),
    counted: item.own !== undefined && !item.stockpile_sale,
    price: sold_out || expired ? undefined : price,
  };
}

/** Of one type, what is still locked first. */
export const itemsOf = (items: Item[], type: string): Item[] => {
  const shown = items.filter((item) => item.type === type);
  return [...shown.filter(({ locked }) => locked === true), ...shown.filter(({ locked }) => locked !== true)];
};

/** What the shop's first page offers, block by block. */
export function sortOffers(items: Item[]) {
  const kindOf = ({ exp, save, rem }: Item) =>
    exp !== undefined && save !== undefined && save <= 0 ? 'time' : rem !== undefined ? 'qty' : 'sale';
  const of = (sale_type: 'time' | 'qty' | 'sale') =>
    items.filter((item) => kindOf(item) === sale_type).map((item) => ({ ...item, sale_type }));
  return { limited_time: of('time'), limited_qty: of('qty'), remaining: of('sale') };
}

/** The record as the server would send it so many seconds later. */
export const later = (item: Item, seconds: number): Item => ({
  ...item,
  ...(item.e_ts !== undefined && { e_ts: Math.max(0, Number(item.e_ts) - seconds) }),
  ...(item.upgrade && {
    upgrade: { ...item.upgrade, current: Number(item.upgrade.current) + seconds },
  }),
});

/** What a purchase or a sale changes in an item's record. */
export const afterTrade = (item: Item, { own, up, up_max, rem }: Partial<Traded>): Item => ({
  ...item,
  ...told({ own, up, up_max, rem }),
});
