/*
 * Picks the allies who can get a gift and belong to the wanted group, then sorts them. Filtering
 * makes a new array, so sorting leaves the given squad in its order.
 */
import type { SquadMember, Supporter } from '../../../contract/squad';
import { integer } from '../../../ui/numbers';

export type AllyFilter = 'all' | 'top' | 'faction';

const belongs: Record<AllyFilter, (ally: Supporter) => unknown> = {
  all: () => true,
  top: ({ in_top }) => in_top,
  faction: ({ in_faction }) => in_faction,
};

/**
 * What can't be read as an integer counts as 0.
 */
const number = (value: unknown): number => integer(value) ?? 0;

const orders: Record<string, (a: Supporter, b: Supporter) => number> = {
  name: (a, b) => String(a.name).toLowerCase().localeCompare(String(b.name).toLowerCase()),
  // The second minus the first puts high levels at the front: 10 against '9' gives a negative
  // result, so 10 comes first.
  lvl: (a, b) => number(b.lvl) - number(a.lvl),
  recent_activity: (a, b) => number(b.recent_activity) - number(a.recent_activity),
};

/** Those who can get a gift now, in the order that the player wants. */
export const giftable = (squad: SquadMember[], filter: AllyFilter, sort: string): Supporter[] =>
  squad
    .filter(
      (one): one is Supporter => one.pa_id === undefined && Boolean(one.can_gift && belongs[filter](one)),
    )
    .sort(orders[sort]);
