import { ArmingView } from './arming/arming_view';
import { crate_info_modal, crate_items_history_modal, crate_purchase_response } from './crates/crate_cards';
import { CrateView } from './crates/crate_view';
import { InventoryView } from './inventory/inventory_view';
import { inventory_item_info } from './items/item_info';
import { LandView } from './land/land_view';
import { loot_chest_history, open_loot_chest } from './loot/loot_chest_cards';
import { LootChestView } from './loot/loot_chest_view';
import { loyalty_info_modal } from './loyalty/loyalty_info';
import { LoyaltyView } from './loyalty/loyalty_view';
import { DailyQuestView } from './missions/daily_quest_view';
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
import { inventory_upgrade, land_upgrade } from './upgrades/upgrade_cards';

export const shopClasses = {
  ArmingView,
  CrateView,
  EnergyPanelView,
  HealthPanelView,
  HoardPanelView,
  InventoryView,
  LandView,
  DailyQuestView,
  LootChestView,
  LoyaltyView,
  OffersView,
  ShopSubView,
  ShopView,
  StaminaPanelView,
  TokenPanelView,
};

export const shopViews = {
  arming_view: 'ArmingView',
  crate_view: 'CrateView',
  energy_panel_view: 'EnergyPanelView',
  health_panel_view: 'HealthPanelView',
  hoard_panel_view: 'HoardPanelView',
  inventory_page: 'InventoryView',
  land_page: 'LandView',
  daily_quest_view: 'DailyQuestView',
  loot_chest_view: 'LootChestView',
  loyalty_view: 'LoyaltyView',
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
  crate_info_modal,
  crate_items_history_modal,
  crate_purchase_response,
  credit_vault,
  discount_offer_points,
  inventory_item_info,
  inventory_upgrade,
  land_upgrade,
  loot_chest_history,
  loyalty_info_modal,
  open_loot_chest,
  piggy_bank,
  promo_sale,
  purchase_response,
  starter_pack,
};
