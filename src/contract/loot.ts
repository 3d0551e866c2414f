import type { Promised, Waiting } from './earnings';
import type { Item, ItemType } from './items';
import type { Code, Count, List, MarkupText, Maybe, PlainText, SecondsLeft, Txn } from './values';

export type Rarity = 'common' | 'uncommon' | 'rare' | 'epic' | 'legendary';

interface CrateItem {
  type: ItemType;
  name: PlainText;
  src: string;
  att: Count;
  def: Count;
}

/** What came out of a crate. */
export interface CrateFind extends CrateItem {
  /** Its title, what is said of it, its picture, and its name for styles. */
  rarity?: PlainText;
  sub_title?: PlainText;
  rarity_badge: string;
  class: Rarity;
  /** Nobody can hold it. */
  hide_arm: boolean;
}

/** Crates that were opened before may name their things otherwise, and bring a drawn `<img>`. */
export interface PastFind extends Omit<CrateFind, 'src'> {
  src?: string;
  title?: PlainText;
  img?: MarkupText;
}

/** The ways to buy more of the same: one, or three at once, or one in the phone's store. */
export interface MoreCrates {
  /** Master crates are 3 and 6. */
  crate_1_id?: Count;
  crate_1_cost?: Count;
  crate_1_qty?: Count;
  crate_2_id?: Count;
  crate_2_cost?: Count;
  crate_2_qty?: Count;
  /** The whole id of the product. */
  dpp_crate_id?: string;
}

export interface CrateContents extends MoreCrates {
  txn_result: true;
  header_img: string;
  crate_month: PlainText;
  crate_name: PlainText;
  payout?: List<CrateFind>;
}

export interface PastCrate {
  crate_id: Count;
  crate_name: PlainText;
  open_date: PlainText;
  items: List<PastFind>;
}

/** By the ids of the crates. */
export type CrateHistory = Record<string, PastCrate>;

/** Crates that were just bought. */
export interface BoughtCrate extends CrateContents {
  crate_history?: Maybe<CrateHistory>;
}

type Offer = 1 | 2 | 3 | 4 | 5 | 6;

/** What each of six offers costs: one crate of each tier, then three of each. */
export interface CrateList extends Record<`${Offer}_cost`, Count>, Waiting {
  crate_src_1: string;
  crate_src_2: string;
  crate_src_3: string;
  crate_src_3_3: string;
  /** Master crates in the phone's store: one, and three at once. */
  dpp_crate_3_1?: string;
  dpp_crate_3_3?: string;
  crate_history?: Maybe<CrateHistory>;
}

/** What the crates of a tier can hold. */
export interface CrateInfo extends MoreCrates {
  crate_title: PlainText;
  crate_month: PlainText;
  crate_tier: PlainText;
  crate_image_src: string;
  tiers?: List<{
    class: Rarity;
    title: PlainText;
    sub_title: PlainText;
    rarity_badge: string;
    own_any: boolean;
    items: List<CrateItem & { owned: boolean; own_qty: Count }>;
  }>;
}

interface CrateActions {
  get_crate_list: { form: Promised; answer: CrateList };
  get_crate_items: { segments: [tier: Count, crate: Count]; answer: CrateInfo };
  buy_crate: {
    segments: [offer: Count];
    /** All of it may stand in a `response`. */
    answer: BoughtCrate | { txn_result: false; msg?: MarkupText };
  };
}

/** A case is listed once it has its picture, its id and something to hold. */
export interface LootCase {
  name: PlainText;
  image?: string;
  count: Count;
  /** In credits, for the second level. */
  up_cost: Count;
  is_upgradeable: 0 | 1;
  /** What requests call it. */
  crate?: { data?: { _id: string } };
  /** What it may hold. */
  rewards?: List<PlainText>;
}

export interface PastCase {
  name: PlainText;
  img: string;
  level: Count;
  is_upgradeable: 0 | 1;
  open_ts: PlainText;
  rewards: List<{
    name: PlainText;
    img: string;
    quantity: Count;
    rarity?: Rarity;
    en?: true;
    atk?: Count;
    def?: Count;
  }>;
}

export interface CaseList {
  /** A key with "_up" in it is a case of the second level. Left out, there is none. */
  chests?: Maybe<Record<string, LootCase>>;
  total_count?: Count;
  time_to_next_day?: SecondsLeft;
  chest_history?: List<PastCase>;
}

/** A card that lay in a case. */
export interface CaseCard {
  name: PlainText;
  image: string;
  quantity: Count;
  rarity: Rarity;
  /** It brings energy: so many points. */
  en?: true;
  attack?: Count;
  defense?: Count;
}

export interface OpenedCase {
  chest_name: PlainText;
  chest_level: Count;
  is_upgradeable: 0 | 1;
  /** The picture on the backs of the cards. */
  card_back?: string;
  /** Cards, or a better case instead. */
  chest_result: {
    item_crate_payout?: undefined;
    rewards?: List<{ data?: CaseCard }>;
    special_payout?: Maybe<{ data: { name: PlainText; img: string } }>;
  };
}

/** Some cases hold a whole crate. */
export interface CaseWithCrate {
  chest_result: CrateContents & { item_crate_payout: true };
}

export interface UpgradedCase {
  result: Txn & { txn: true };
  data?: { name: PlainText; img: string; upgraded: Count; is_upgradeable: 0 | 1 };
}

interface CaseActions {
  view_loot_chest_list: { answer: CaseList };
  open_loot_chest: {
    segments: [chest: string];
    answer: OpenedCase | CaseWithCrate | (Txn & { txn: false; chest_result?: undefined });
  };
  upgrade_loot_chest: {
    segments: [chest: string];
    answer: UpgradedCase | { result: Txn & { txn: false }; data?: undefined };
  };
}

/** Where a mission is done. */
export type MissionKind = Code<
  | 1 // outbreaks
  | 2 // fights
  | 3 // bosses
  | 4 // minigames
  | 5 // fights
  | 6 // the feed
  | 7 // gifts
  | 8 // boosts
  | 9 // the lottery
  | 10 // fights
  | 11 // fights
  | 12 // the faction: the card about a mission's end leaves these out
  | 13 // the squad
>;

export interface MissionReward {
  name: PlainText;
  image: string;
  quantity: Count;
  level?: Count;
}

export interface Mission {
  id: Count;
  name: PlainText;
  subname: PlainText;
  progress: { percent: Count; string_p1: PlainText; string_p2: PlainText };
  /** Only the first of each counts. */
  rewards?: MissionReward[];
  types?: MissionKind[];
  /** What the feed shows first, for missions that are done there. */
  help_type?: 'MG_HELP' | 'QUEST_HELP';
}

export interface MissionList {
  /** How many the player can have at once. */
  quest_maximum: Count;
  daily_quests?: List<Mission>;
  /** How many can be exchanged today. */
  rerolls: Count;
  /** Loot cases that wait. */
  chest_count?: Count;
  /** Until the next three come. */
  time_to_next_day: SecondsLeft;
  time_to_second_day: SecondsLeft;
  time_to_third_day: SecondsLeft;
  quest_history?: List<
    Partial<Mission> & Pick<Mission, 'name' | 'subname' | 'rewards'> & { rerolled?: boolean; ts: PlainText }
  >;
}

interface MissionActions {
  view_daily_quest_list: { answer: MissionList };
  reroll_daily_quest: {
    segments: [mission: Count];
    answer: (MissionList & { txn?: undefined }) | (Txn & { txn: false; daily_quests?: undefined });
  };
}

/** Its cost is a bare number of points. Without one, nobody can buy it. */
interface LoyaltyOffer extends Omit<Item, 'cost'> {
  cost?: Count;
  is_loyalty: true;
}

export interface Loyalty {
  lp_available?: Count;
  /** Their names, the lowest first, and the place of the player's own among them. */
  loyalty_tiers?: List<PlainText>;
  tier: Count;
  tier_name: PlainText;
  /** Left out on the last tier. */
  next_tier_name?: PlainText;
  next_tier_percent?: Count;
  loyalty_offers?: List<{ tier: Count; tier_name: PlainText; offers: List<LoyaltyOffer> }>;
}

export interface LoyaltyInfo {
  user_tier: Count;
  user_tier_name: PlainText;
  tier_info_data: List<{
    tier: Count;
    tier_name: PlainText;
    /** The first "%s" stands for the points' icon. */
    loyalty_desc: MarkupText;
    bonus_desc: MarkupText;
  }>;
}

interface LoyaltyActions {
  load_loyalty: { answer: Loyalty };
  get_loyalty_info: { answer: LoyaltyInfo };
}

export interface LootActions extends CrateActions, CaseActions, MissionActions, LoyaltyActions {}
