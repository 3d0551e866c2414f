import type { UserFields } from '../../../app/models/user_fields';
import { percentOf } from '../../../ui/numbers';

/** What earns gamer points, in the order of the card. */
const CATEGORIES = ['boss', 'battle', 'quest', 'help'] as const;

export type Category = (typeof CATEGORIES)[number];

/** The most points of a day, as `gp_settings` has them. */
export type Maxima = Partial<Record<`${Category}_max`, number>>;

/** How far the player has come with today's points. */
export function gamerPoints(player: Partial<UserFields>, maxima: Maxima) {
  const categories = CATEGORIES.map((category) => ({
    category,
    ...progress(player[`gp_${category}`] ?? 0, maxima[`${category}_max`] ?? 0),
  }));
  const sum = (field: 'value' | 'max') => categories.reduce((total, each) => total + each[field], 0);
  return { categories, ...progress(sum('value'), sum('max')) };
}

const progress = (value: number, max: number) => ({
  value,
  max,
  percent: percentOf(value, max),
  complete: max > 0 && value >= max,
});
