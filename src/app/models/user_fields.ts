import type { PlayerRecord } from '../../contract/player';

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
] as const satisfies (keyof PlayerRecord)[];

type Counted = (typeof numberFields)[number];

/** What the client adds. */
interface OwnFields {
  user_id: string | number;
  is_valid: boolean;
  /** A newer app waits in the store. */
  upgrade_pending: boolean;
  platform: string | null;
  access_token: string;
  signed_request: string;
  expiration_time: string;
}

/** The player's record as the client keeps it. */
export interface UserFields extends OwnFields, Omit<PlayerRecord, Counted>, Record<Counted, number> {}

/** As it arrives, whole or in parts. */
export type Incoming = Partial<PlayerRecord & OwnFields>;
