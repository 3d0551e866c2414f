import type { HiredOffer } from '../../../contract/squad';
import { picture } from '../../../ui/picture';
import type { ItemRecord } from '../../../ui/rewards';
import type { Item } from '../items/item';
import type { CreditPack, CreditVaultOffer } from '../store/packs';
import type { PiggyBankOffer } from '../store/savings';

/** Things and credits in one pack, for as long as a sale runs. */
export interface PayPack {
  id: number | string;
  title?: string;
  cost: string;
  reg_cost?: string;
  total_items_qty?: number | string;
  payout_array: { fp?: { value: number | string }; items?: ItemRecord[] };
  loyalty_points?: number | string;
}

/** A refill for credits. */
export interface VitalOffer {
  /** The request that accepts it. */
  target: string;
  offer_id: string | number;
  type: string;
  color?: string;
  name: string;
  desc: string;
  cost: number | string;
}

export interface PromoSale {
  title: string;
  desc?: string;
  image_path?: string;
  /** In seconds. */
  e_ts?: number;
  pay_packs?: PayPack[];
  /** How many packs the card shows. */
  modal_pack_count?: number;
  items_desc?: string;
  bonuses?: (Omit<CreditPack, 'value'> & { credits: number | string })[];
}

/** In percent. */
export interface DiscountRange {
  low: number | string;
  high: number | string;
}

export interface OffersAnswer {
  offers?: {
    items?: Item[];
    vitals?: VitalOffer[];
    generals?: HiredOffer[];
    discount_range?: DiscountRange;
  };
  credit_vault?: CreditVaultOffer;
  piggy_bank?: PiggyBankOffer;
  promo?: PromoSale;
  has_deal?: string;
  discount_time_left?: number;
  /** "singleton" opens the sale's card at once. */
  scroll_flag?: string;
}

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

export function payPackRows({ pay_packs = [], items_desc }: PromoSale, most = pay_packs.length) {
  return pay_packs.slice(0, most).map((pack) => {
    const credits = pack.payout_array.fp?.value;
    const pile = Number(credits) > SMALL_PILE ? 'fp_stack_no_shadow_2' : 'fp_stack_no_shadow_1';
    return {
      ...pack,
      items_desc,
      credits,
      pile: picture(pile),
    };
  });
}
