import type { Traded } from '../../contract/items';
import type { Purchase } from '../../contract/shop';
import type { Count, Maybe } from '../../contract/values';
import { equalsOne, trueLike } from '../../ui/outcome';
import type { PurchaseResponse } from '../../ui/result_box';

/** What the server answers to a purchase in the shop. */
export interface ShopResult extends Purchase, Partial<Pick<Traded, 'id' | 'is_qty' | 'rem'>> {
  unit?: Maybe<{ id: Count }>;
}

const CLOSING = 'Close&nbsp;';

/** The result as its box shows it. */
export function shopResult(result: ShopResult): PurchaseResponse {
  const { purchase_type, msg = '', success_color, att_diff, def_diff, ...rest } = result;
  const is_offer = purchase_type === 'offer';
  const is_loyalty = purchase_type === 'loyalty';
  const { att_diff_neg, def_diff_neg } = rest;
  return {
    ...rest,
    msg: !trueLike(result.txn) ? msg.replace(CLOSING, '') : msg,
    is_offer,
    is_loyalty,
    success_color: is_offer || is_loyalty ? 'yellow' : purchase_type ? 'green' : success_color,
    ...(att_diff !== undefined &&
      def_diff !== undefined && { item_stats: { att_diff, def_diff, att_diff_neg, def_diff_neg } }),
  };
}

/** How many are left, for the rows that say so. Those of what is sold out say that. */
export function stockLeft({ txn, id, is_qty, rem }: ShopResult): { rows: string; left: string } | false {
  return (
    equalsOne(txn) && equalsOne(is_qty) && Number(rem) > 0 && { rows: `bb_shop_rem_${id}`, left: String(rem) }
  );
}
