import type { Words } from '../../../plugins/qor_language';
import { type ItemRecord, itemReward } from '../../../ui/rewards';
import type { FilterItem } from '../../shell/filters/filter_view';

/** What the player would rather get: `none` leaves it to chance. */
export type Preference = 'energy' | 'stamina' | 'none';

export interface DailyRewardData {
  preference?: Preference;
  has_collected_today?: boolean;
  /** Seconds until the next reward. */
  time_rem?: number | string;
  timer_box_text?: string;
  /** Stands in the place of everything else. */
  maintenance_msg?: string;
  /** Why there is nothing to collect now. */
  warning_msg?: string;
  daily_rewards_details?: {
    day_text: string;
    image: string;
    card_desc: string;
    collected?: boolean;
    is_current_day?: boolean;
  }[];
}

export interface Collection extends DailyRewardData {
  collection_results?: {
    /** Any other type comes with a new calendar. */
    reward_type?: 'lootchest' | 'item' | (string & {});
    name?: string;
    image?: string;
    rewards?: { data?: ItemRecord; card_back?: string }[];
  };
}

/** The cards of a collection. Undefined when there is nothing that could be turned over. */
export function rewardCards({ rewards }: NonNullable<Collection['collection_results']>) {
  if (!Array.isArray(rewards) || rewards.length === 0 || !rewards.every((card) => card?.data))
    return undefined;
  return rewards.map(({ data, card_back }) => ({ ...itemReward(data!), card_back }));
}

/** Newcomers may leave once there is nothing left to collect. */
export const canCollect = ({ has_collected_today, warning_msg, maintenance_msg }: DailyRewardData): boolean =>
  !has_collected_today && !warning_msg && !maintenance_msg;

export const preferences = (texts: Words<'daily_rewards'>, chosen?: Preference): FilterItem[] =>
  (['energy', 'stamina', 'none'] as const).map((key) => ({
    key,
    name: texts[`pref_${key}`]!,
    ...(key === chosen && { default: true }),
  }));
