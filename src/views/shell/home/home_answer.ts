import type { UserFields } from '../../../app/models/user_fields';
import type { AnyRecord } from '../../../plugins/record';
import type { Count } from '../../../ui/numbers';

/** Counts may arrive as texts. */
/** What `load_home_new/` returns. A part that is missing leaves its row without figures. */
export interface HomeAnswer {
  user?: Partial<UserFields>;
  faction?: AnyRecord;
  stats?: Partial<Record<StatName, Count>>;
  battle_royale_enabled?: boolean;
  /** Times are in seconds. */
  blitz?: { is_active?: boolean; time_left?: Count };
  battle_arena?: { is_active?: boolean; locked?: boolean; min_lvl?: Count; ts?: Count };
  calendar?: Record<string, Calendar>;
  location?: { loc_name?: string; loc_cnt?: Count; loc_complete?: Count; loc_prog?: Count };
  bosses_badge?: unknown;
  lottery?: { current_jackpot?: Count; estimated_next_draw_in?: Count };
  raid_active?: boolean;
  link_state?: AnyRecord;
  social_incentive?: SocialIncentive;

  // What waits for the player as they arrive.
  account_link_reward?: AnyRecord;
  campaign_rewards?: AnyRecord;
  rewards?: AnyRecord;
  show_deal?: boolean;
  has_deal?: string;
  discount_time_left?: Count;
  promo_sale?: AnyRecord;
  offline_achievements?: AnyRecord;
  daily_rewards?: AnyRecord;
  faction_quest_reward?: AnyRecord;
}

type StatName =
  | 'income'
  | 'upkeep'
  | 'max_hired'
  | 'max_friend'
  | 'hired_generals'
  | 'friend_generals'
  | 'total_attack'
  | 'total_defense'
  | 'rival_count'
  | 'battle_wins'
  | 'battle_kills'
  | 'inv_weapons'
  | 'inv_clan'
  | 'inv_vehicles'
  | 'inv_armour';

export interface Calendar {
  /** Null while it isn't running. */
  time_left: Count | null;
  has_shots?: boolean;
  /** Seconds to the next key. */
  next_shot?: Count;
}

export type SocialPlatform = 'instagram' | 'facebook' | 'youtube' | 'twitter';

export type SocialIncentive = Partial<
  Record<SocialPlatform, { redeemed?: boolean; rewards?: { fp?: Count } }>
>;
