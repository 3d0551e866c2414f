import { OffersView } from './offers/offers_view';
import { promo_sale } from './offers/sale';
import { HealthPanelView } from './panels/health_panel_view';
import { HoardPanelView } from './panels/hoard_panel_view';
import { EnergyPanelView, StaminaPanelView } from './panels/refill_panels';
import { TokenPanelView } from './panels/token_panel_view';
import { eventCards } from './refill/event_cards';
import { refillCards } from './refill/refill_cards';
import { ShopView } from './shop_view';
import { discount_offer_points } from './store/discount';
import { purchase_response } from './store/receipt';
import { credit_vault, piggy_bank } from './store/savings';
import { ShopSubView } from './store/shop_sub_view';
import { starter_pack } from './store/starter_pack';

export const shopClasses = {
  EnergyPanelView,
  HealthPanelView,
  HoardPanelView,
  OffersView,
  ShopSubView,
  ShopView,
  StaminaPanelView,
  TokenPanelView,
};

export const shopViews = {
  energy_panel_view: 'EnergyPanelView',
  health_panel_view: 'HealthPanelView',
  hoard_panel_view: 'HoardPanelView',
  offers_view: 'OffersView',
  shop_sub_view: 'ShopSubView',
  shop_view: 'ShopView',
  stamina_panel_view: 'StaminaPanelView',
  token_panel_view: 'TokenPanelView',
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
