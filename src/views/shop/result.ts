import { isRecord } from '../../plugins/record';
import { equalsOne } from '../../ui/outcome';
import type { PurchaseResponse } from '../../ui/result_box';

/** What the server answers to a purchase in the shop. */
export interface ShopResult extends Omit<PurchaseResponse, 'item_stats' | 'is_offer' | 'is_loyalty'> {
  /** "offer" was paid with credits, "loyalty" with loyalty points; anything else with cash. */
  purchase_type?: string;
  att_diff?: number | string;
  def_diff?: number | string;
  att_diff_neg?: boolean;
  def_diff_neg?: boolean;
  /** What is left of something that there are few of. */
  id?: number | string;
  is_qty?: unknown;
  rem?: number | string;
  unit?: { id?: number | string };
}

const CLOSING = 'Close&nbsp;';

/** The result as its box shows it; false for an answer without one. */
export function shopResult(result: unknown): PurchaseResponse | false {
  if (!isRecord(result)) return false;
  const { purchase_type, msg = '', success_color, att_diff, def_diff, ...rest } = result as ShopResult;
  const is_offer = purchase_type === 'offer';
  const is_loyalty = purchase_type === 'loyalty';
  const { att_diff_neg, def_diff_neg } = rest;
  return {
    ...rest,
    msg: result.txn === false ? msg.replace(CLOSING, '') : msg,
    is_offer,
    is_loyalty,
    success_color: is_offer || is_loyalty ? 'yellow' : purchase_type ? 'green' : success_color,
    ...(att_diff !== undefined &&
      def_diff !== undefined && { item_stats: { att_diff, def_diff, att_diff_neg, def_diff_neg } }),
  };
}

/** How many are left, for the rows that say so. */
export function stockLeft({ txn, id, is_qty, rem }: ShopResult): { rows: string; left: string } | false {
  return (
    equalsOne(txn) &&
    equalsOne(is_qty) &&
    rem !== undefined && { rows: `bb_shop_rem_${id}`, left: String(rem) }
  );
}
