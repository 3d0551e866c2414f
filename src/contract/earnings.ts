import type { Count, MarkupText, PlainText } from './values';

/** A thing that the player gets. Its picture is an address, or a name among those of items. */
interface Thing {
  name: PlainText;
  image: string;
  attack?: Count;
  defense?: Count;
}

/** Things, points and loot cases. */
export interface Package {
  items?: { object: Thing }[];
  energy?: { value: Count };
  stamina?: { value: Count };
  cash?: { value: Count };
  fp?: { value: Count };
  loot_cases?: { name: PlainText; image_path: string; qty: Count }[];
}

/** For somebody who was away for long: they take one of the packages, by its name. */
export interface Choice {
  response: { msg: MarkupText; items: Record<string, Package> };
}

/** What happened while the player was away. Without experience, nothing was won. */
export interface Absence {
  /** In words: "6 hours". */
  offline_time: PlainText;
  cash_earned: Count;
  offline_attacks: Count;
  offline_wins: Count;
  experience_earned: Count;
}

export interface CampaignReward {
  name: MarkupText;
  image: string;
  qty?: Count;
  show_qty?: boolean;
  is_inventory?: boolean;
  item_stats?: { atk?: Count; def?: Count };
  more_name?: PlainText;
  more_attdef_desc?: PlainText;
}

/** What the game's makers give to whoever follows a link of theirs. */
export interface Campaign {
  campaign_id: Count;
  /** 0: all of it is collected at once. 1: the player takes one bundle. */
  c_type: Count;
  subtitle?: MarkupText;
  can_collect?: { result?: boolean; message?: MarkupText };
  /** All of it can be armed. */
  all_inventory?: boolean;
  has_multiple_rewards?: boolean;
  reward_bundles: { reward_id: Count; rewards: CampaignReward[] }[];
}

/** Many screens bring a reward that waits for the player. One opens. */
export interface Waiting {
  campaign_rewards?: Campaign;
  rewards?: Choice;
}

export interface Collected extends Campaign {
  result: true;
  message: MarkupText;
}

interface RewardActions {
  collect_reward: {
    segments: [name: string];
    /** Without `response`, it was collected before. */
    answer: { response?: { msg: MarkupText; items: Package } };
  };
  collect_campaign_reward: {
    segments: [campaign: Count] | [campaign: Count, bundle: Count];
    answer: Collected | { result: false; message: MarkupText };
  };
}

export interface EarningsActions extends RewardActions {}
