/** Fields that count something. The server may send them as texts; the record holds numbers. */
export const numberFields = [
  // Progress
  'lvl',
  'lvl_max',
  'lvl_prog',
  'lvl_xp',
  'skl',
  'ach',
  'ach_max',
  'gp_boss',
  'gp_help',
  'gp_quest',
  'gp_battle',
  'loot_chest_count',
  // Energy, stamina, health: the value, its maximum, seconds to the next point, seconds a point, refill limit
  'en',
  'en_max',
  'en_curr',
  'en_step',
  'en_cutoff',
  'st',
  'st_max',
  'st_curr',
  'st_step',
  'st_cutoff',
  'hp',
  'hp_max',
  'hp_curr',
  'hp_step',
  'hp_cutoff',
  // Money
  'cash',
  'bank',
  'offer_num',
  'credit_vault_bank',
  'credit_vault_tier',
  'loyalty_tier',
  // Faction
  'faction_id',
  'fq_prog',
  'fq_max',
  'fq_prog_inc',
  // Alerts and allies
  'invite_count',
  'gift_count',
  'earn_count',
  'admin_message_count',
  'gen_friend',
  'gen_max_friend',
  'gen_hired',
] as const;

type Counts = Record<(typeof numberFields)[number], number>;

interface CompletedQuest {
  name: string;
  subname?: string;
  types?: (number | string)[];
  progress?: { percent: number; string_p1: string; string_p2: string };
  rewards?: { name: string; image: string; quantity: number; level?: number }[];
}

/** The player's record, as the `user` block of any answer brings it. */
export interface UserFields extends Counts {
  u_id: string | number;
  user_id: string | number;
  is_valid: boolean;
  name: string;
  char_id: string | number;
  char_sel: boolean;
  src: string;
  fsrc: string;
  psrc: string;
  /** On the player's own profile: a line about them, how long they play, their faction's tag, the squad's size. */
  desc: string;
  acct_age: string;
  faction: string;
  squad: number | string;
  gender: string;
  sex: string;
  admin: boolean;
  has_admin: number | boolean;
  install: string | number;
  third_party_id: string | number;
  t1t2_custom_dimension: string;
  app_t1t2_custom_dimension: string;
  platform_custom_dimension: string;
  referral_url: string;
  invite_url: string;
  invite_code: string;
  has_email: boolean;
  /** The link that secures the account was sent and not yet opened. */
  tp_pending: boolean;
  upgrade_pending: boolean;
  render_nps: boolean;
  warning_message: string;
  pending_admin_message: unknown;
  platform: string | null;
  access_token: string;
  signed_request: string;
  expiration_time: string;

  /** True in the answer whose action raised the level. */
  lvl_up: boolean;
  skills: unknown;
  att: number | string;
  def: number | string;
  unlocks: unknown[];
  alert: { a_id?: string | number }[];
  daily_quest_complete: CompletedQuest[];

  /** Sent back with a heal. */
  hp_code: string;

  formatted_cash: string;
  max_cash_thresh: boolean;
  max_bank_thresh: boolean;
  /** The premium currency's name, with a word for the offer behind it. */
  offer: string;
  points_spent: { offer_type: string; offer_cost: number | string };
  points_earned: { points: number | string };

  in_faction: boolean;
  /** Where the player's outbreaks are. */
  loc_name: string;
  fq_title: string;
  fq_comp: string;
  fq_prog_tag: string;
  fq_prog_type: string;

  notifications: Record<string, number>;

  /** The stage of the tutorial; empty outside it. */
  ftue_key: string;
  gated_features: Record<string, unknown> | null;
  /** What the player shows at the chat server. */
  encoded_handshake: string;
}
