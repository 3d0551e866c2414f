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

interface RewardCard {
  name: string;
  image: string;
  /** The name of a class. */
  rarity: string;
  quantity?: number | string;
  /** Energy and the like, not so many things. */
  en?: unknown;
  attack?: number | string;
  defense?: number | string;
}

export interface Collection extends DailyRewardData {
  collection_results?: {
    /** Any other type comes with a new calendar. */
    reward_type?: 'lootchest' | 'item' | (string & {});
    name?: string;
    image?: string;
    rewards?: { data?: RewardCard; card_back?: string }[];
  };
}

/** More cards than fit beside each other. */
const MANY = 2;

/** The cards of a collection, face down. Undefined when there is nothing that could be turned over. */
export function rewardCards({ rewards }: NonNullable<Collection['collection_results']>) {
  if (!Array.isArray(rewards) || rewards.length === 0 || !rewards.every((card) => card?.data))
    return undefined;
  return {
    cards: rewards.map(({ data, card_back }, idx) => {
      const { quantity, en, attack } = data!;
      const has_strength = attack !== undefined;
      return { ...data!, idx, card_back, has_strength, amount: en ? quantity : `x${quantity}` };
    }),
    many: rewards.length > MANY,
  };
}

/** Newcomers may leave once there is nothing left to collect. */
export const canCollect = ({ has_collected_today, warning_msg, maintenance_msg }: DailyRewardData): boolean =>
  !has_collected_today && !warning_msg && !maintenance_msg;

export const preferences = (texts: Record<string, string>, chosen?: Preference): FilterItem[] =>
  (['energy', 'stamina', 'none'] as const).map((key) => ({
    key,
    name: texts[`pref_${key}`]!,
    ...(key === chosen && { default: true }),
  }));
