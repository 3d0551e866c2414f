import type { DailyRewards, Preference } from '../../../contract/earnings';
import type { Words } from '../../../plugins/qor_language';
import { trueLike } from '../../../ui/outcome';
import type { FilterItem } from '../../shell/filters/filter_view';

/** Newcomers may leave once there is nothing left to collect. */
export const canCollect = ({
  has_collected_today,
  warning_msg,
  maintenance_msg,
}: Pick<DailyRewards, 'has_collected_today' | 'warning_msg' | 'maintenance_msg'>): boolean =>
  !trueLike(has_collected_today) && !warning_msg && !maintenance_msg;

export const preferences = (texts: Words<'daily_rewards'>, chosen?: Preference): FilterItem[] =>
  (['energy', 'stamina', 'none'] as const).map((key) => ({
    key,
    name: texts[`pref_${key}`],
    ...(key === chosen && { default: true }),
  }));
