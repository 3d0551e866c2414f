import type { CollectedItems, DailyRewards, Preference } from '../../../contract/earnings';
import type { Words } from '../../../plugins/qor_language';
import { itemReward } from '../../../ui/rewards';
import type { FilterItem } from '../../shell/filters/filter_view';

/** The cards of a collection. Undefined when there is nothing that could be turned over. */
export function rewardCards({ rewards }: CollectedItems) {
  if (!Array.isArray(rewards) || rewards.length === 0 || !rewards.every((card) => card.data))
    return undefined;
  return rewards.map(({ data, card_back }) => ({ ...itemReward(data), card_back }));
}

/** Newcomers may leave once there is nothing left to collect. */
export const canCollect = ({
  has_collected_today,
  warning_msg,
  maintenance_msg,
}: Pick<DailyRewards, 'has_collected_today' | 'warning_msg' | 'maintenance_msg'>): boolean =>
  !has_collected_today && !warning_msg && !maintenance_msg;

export const preferences = (texts: Words<'daily_rewards'>, chosen?: Preference): FilterItem[] =>
  (['energy', 'stamina', 'none'] as const).map((key) => ({
    key,
    name: texts[`pref_${key}`],
    ...(key === chosen && { default: true }),
  }));
