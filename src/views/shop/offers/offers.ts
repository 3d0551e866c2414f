import type { PromoSale } from '../../../contract/shop';
import { listOf, some } from '../../../plugins/given';
import { picture } from '../../../ui/picture';

/** What a link or a banner leads to stands first, right below the credits. */
export type Target = 'limited_time' | 'limited_qty' | 'promo_sale';

const ORDER = [
  'credit_vault_offer_items',
  'promo_sale_offer_items',
  'limited_qty_offer_items',
  'limited_time_offer_items',
  'vitals_offer_items',
  'remaining_offer_items',
];

export function blockOrder(target?: Target): string[] {
  const first = target === 'limited_time' || target === 'limited_qty' ? [`${target}_offer_items`] : [];
  return [...new Set([...first, ...ORDER])];
}

/** The small pile is drawn for up to as many credits. */
const SMALL_PILE = 500;

export function payPackRows({ pay_packs, items_desc }: PromoSale, most?: number) {
  const packs = listOf(pay_packs).slice(0, most);
  return packs.map((pack) => {
    const credits = some(pack.payout_array?.fp)?.value;
    const pile = Number(credits) > SMALL_PILE ? 'fp_stack_no_shadow_2' : 'fp_stack_no_shadow_1';
    return {
      ...pack,
      items_desc,
      credits,
      pile: credits && picture(pile),
    };
  });
}
