import { OffersView } from './offers/offers_view';
import { promo_sale } from './offers/sale';
import { eventCards } from './refill/event_cards';
import { refillCards } from './refill/refill_cards';
import { ShopView } from './shop_view';
import { discount_offer_points } from './store/discount';
import { purchase_response } from './store/receipt';
import { credit_vault, piggy_bank } from './store/savings';
import { ShopSubView } from './store/shop_sub_view';
import { starter_pack } from './store/starter_pack';

export const shopClasses = { OffersView, ShopSubView, ShopView };

export const shopViews = {
  offers_view: 'OffersView',
  shop_sub_view: 'ShopSubView',
  shop_view: 'ShopView',
} as const;

/** Inline cards that offer and sell. */
export const shopCards = {
  ...refillCards,
  ...eventCards,
  credit_vault,
  discount_offer_points,
  piggy_bank,
  promo_sale,
  purchase_response,
  starter_pack,
};
