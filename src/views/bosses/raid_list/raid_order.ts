import type { Boss } from '../../../contract/bosses';

const VALUES = {
  join: (_raid: Boss, place: number) => place,
  health: ({ health }: Boss) => health?.hp,
  time: ({ s_ts }: Boss) => s_ts,
  participants: ({ raid_object: raid }: Boss) => raid?.num_helpers,
  actions: (raid: Boss) => raid.total_actions,
};

export const SORTS = Object.keys(VALUES) as (keyof typeof VALUES)[];

export interface RaidChoice {
  sort: string;
  direction: string;
  filter: string;
}

/** Sorts the places of the raids in the answer. Those alike stay as they stood. */
export function raidOrder(places: number[], raids: Boss[], { sort, direction }: RaidChoice): number[] {
  const value = VALUES[sort as keyof typeof VALUES] ?? VALUES.join;
  const sign = direction === 'desc' ? -1 : 1;
  const values = raids.map((raid, place) => sign * Number(value(raid, place) ?? 0));
  return [...places].sort((a, b) => values[a]! - values[b]!);
}

/** Raids that nobody has started yet are always there. */
export function isShown({ raid_object: raid, health }: Boss, filter: string): boolean {
  if (!raid || filter === 'all') return true;
  if (!health) return false;
  const alive = Number(health.hp) > 0;
  return alive === (filter === 'alive');
}
