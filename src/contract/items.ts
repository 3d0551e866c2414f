import type { PurchaseAnswer, Short, Upgrade, UpgradeTerms } from './shop';
import type { SquadItems } from './squad';
import type { Count, Flag, Known, List, Maybe, None, PlainText, SecondsLeft } from './values';

export type ItemType = 'weapon' | 'armor' | 'vehicle' | 'consumable';

/** As it is shown, and as it counts. */
export interface Price {
  price: PlainText;
  price_num: number;
  icon: 'cash' | 'credit' | 'loyalty';
  /** What the currency is called, where its icon doesn't say it all. */
  name_short: PlainText;
}

/** How an item stands among the shop's offers. */
export interface ItemOffer {
  /** Its discount in percent: 0 for what is there for a while only. */
  save?: number;
  /** While it ends: when, in seconds and in words. */
  e_ts?: SecondsLeft;
  exp?: PlainText;
  /** Of what there are few of: how many are left. False when it's sold out. */
  is_qty?: 1;
  rem?: Count | false;
  /** Where a list shows it as an offer: which kind. */
  sale_type?: 'time' | 'qty' | 'sale';
  /** With one of these, `disc_tag` is shown: words about the discount. */
  lt_type?: Known<'singleton' | 'lmt_time_singleton'>;
  disc_tag?: PlainText;
  stockpile_sale?: boolean;
}

/** Something to fight with. */
export interface Item extends ItemOffer {
  id: Count;
  name: PlainText;
  src: string;
  type: ItemType;
  /** A value, a blank and a word: "9 Attack". */
  att: PlainText;
  def: PlainText;
  own?: Count;
  /** How far it was upgraded, and the player's level that unlocks it. */
  lvl?: PlainText;
  level?: Count;
  locked?: boolean;
  /** Left out for what nobody sells. */
  cost?: Price;
  /** In cash by the hour. */
  upkeep?: PlainText;
  /** It can be sold, whatever stands there: it may be the price. */
  sell?: unknown;
  /** As for properties. */
  up?: boolean;
  up_max?: boolean;
  next?: { src: string; lvl: PlainText; atk: Count; def: Count };
  time?: PlainText;
  upgrade?: Upgrade;
}

/** What arming an item would change, in the loadout that is in use. */
export interface Gain {
  att_diff: PlainText;
  def_diff: PlainText;
  att_diff_neg: boolean;
  def_diff_neg: boolean;
}

/** Why somebody can't buy an item. */
export interface Obstacle extends Short {
  /** "2": its upkeep is more than the properties earn. */
  error_code?: string;
}

export interface Traded {
  id: Count;
  own: Count;
  up: boolean;
  up_max: boolean;
  /** Of what there are few of: 0 or false once it's sold out. */
  is_qty: Flag;
  rem: Count | false;
  /** The loyalty points that are left, where it was paid with them. */
  user_lp_available: Count;
}

/** What the squad carries into a fight. */
export interface InventoryStats extends SquadItems {
  user_item_count: Count;
  max_items: Count;
}

/** After a purchase or a sale. */
export interface ItemTrade extends PurchaseAnswer<Traded> {
  stats?: InventoryStats;
}

export interface Inventory {
  stats?: Maybe<InventoryStats>;
  inventory?: Maybe<{ items?: List<Item> }>;
}

export interface ItemStats extends Item, Gain {
  can_buy?: Obstacle & { txn_result: 0 | 1; msg?: PlainText };
  /** What unlocks an offer for loyalty points. */
  tier?: PlainText;
}

export interface ItemInfo {
  /** They add up to the total. */
  player_stats?: {
    /** The player with what they hold, but for items of this type. */
    personal_att: PlainText;
    personal_def: PlainText;
    type_att: PlainText;
    type_def: PlainText;
    /** Left out without a squad. */
    squad_att?: PlainText;
    squad_def?: PlainText;
    total_att: PlainText;
    total_def: PlainText;
  };
  item_stats: ItemStats;
}

interface InventoryActions {
  load_inventory_new: { segments: [] | [1]; answer: Inventory };
  do_item_buy_new: { segments: [item: Count, quantity: number]; answer: ItemTrade };
  do_item_remove: { segments: [item: Count, quantity: number]; answer: ItemTrade };
  get_inventory_item_info: { segments: [item: Count]; answer: ItemInfo };
}

interface ItemLevel {
  level: Count;
  atk: Count;
  def: Count;
  src: string;
}

export interface UpgradedItem extends Omit<Item, 'cost'> {
  prev: { lvl: PlainText };
  /** What the upgrade takes: in cash or, done at once, in credits. */
  cost: { price: PlainText };
  upgrade_cost: Count;
}

export interface ItemUpgradeDone {
  item: Maybe<UpgradedItem>;
}

/** The items that are being upgraded, by type: exactly false where there are none. */
export interface ItemUpgrades {
  txn: boolean;
  types?: readonly ItemType[] | None;
  /** Upgrade parts that the player owns. */
  parts?: Partial<Record<ItemType, { qty: Count }>>;
  in_progress?: Partial<
    Record<ItemType, { id: Count; name: PlainText; next: { lvl: PlainText }; upgrade: Upgrade }[] | false>
  >;
}

interface ItemUpgradeActions {
  get_inventory_upgrade_cost: {
    segments: [item: Count];
    answer: UpgradeTerms & {
      inv_id: Count;
      type: ItemType;
      current: ItemLevel;
      next: ItemLevel & { atk_diff: Count; def_diff: Count };
    };
  };
  /** As for properties. */
  do_inventory_upgrade: { segments: [item: Count]; answer: PurchaseAnswer<ItemUpgradeDone> };
  do_inventory_quick_upgrade: { segments: [item: Count]; answer: PurchaseAnswer<ItemUpgradeDone> };
  inventory_upgrades: { answer: ItemUpgrades };
}

export interface OwnedItem {
  id: Count;
  name: PlainText;
  src: string;
  att: Count;
  def: Count;
}

/** A place of the loadout. An empty one is called "Empty Slot", and has the id 0 and a picture of its own. */
export interface ArmSlot extends OwnedItem {
  /** `lock` until the player may use it. All else, such as the kind of item, leaves it open. */
  type?: Known<'lock'>;
}

export interface ArmBlock {
  /** The player's own strength. */
  att: Count;
  def: Count;
  /** What the squad adds. */
  squad_att?: Count;
  squad_def?: Count;
  /** All, with what is armed. */
  t_att: Count;
  t_def: Count;
  /** Two weapons, gear and the vehicle. */
  data: List<{ i_data: List<ArmSlot> }>;
}

export type ArmTab = 'loadout' | 'weapons' | 'armor' | 'vehicle';

interface ArmingActions {
  load_arming: { answer: { arm: ArmBlock; loadout_in_use: Count } };
  /** Makes a loadout, counted from 0, the one in use. */
  toggle_loadout_and_get_arming_data: {
    segments: [loadout: number, tab: ArmTab];
    answer: { arming_array: { arm: ArmBlock }; arming_data?: Maybe<{ data?: List<OwnedItem> }> };
  };
  load_arming_data: { segments: [tab: ArmTab]; answer: { data?: List<OwnedItem> } };
  /** Puts an item into the place of another. 0 stands for an empty place, and for nothing to put there. */
  do_arm_item: { segments: [item: Count, instead: Count]; answer: { arm: ArmBlock } };
  /** Fills the loadout with the strongest, or empties it. */
  auto_loadout: {
    segments: [by: 'attack' | 'defense' | 'overall'] | [by: 'overall', clear: true];
    answer: { arm: ArmBlock };
  };
}

export interface ItemActions extends InventoryActions, ItemUpgradeActions, ArmingActions {}
