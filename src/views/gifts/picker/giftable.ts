import type { Ally } from '../../../app/allies/ally_picks';
import { integer } from '../../../ui/numbers';

export interface GiftableAlly extends Ally {
  recent_activity?: number | string;
  in_top?: unknown;
  in_faction?: unknown;
  can_gift?: unknown;
}

export type AllyFilter = 'all' | 'top' | 'faction';

const belongs: Record<AllyFilter, (ally: GiftableAlly) => boolean> = {
  all: () => true,
  top: ({ in_top }) => Boolean(in_top),
  faction: ({ in_faction }) => Boolean(in_faction),
};

const number = (value: unknown): number => integer(value) ?? 0;

const orders: Record<string, (a: GiftableAlly, b: GiftableAlly) => number> = {
  name: (a, b) => a.name.toLowerCase().localeCompare(b.name.toLowerCase()),
  lvl: (a, b) => number(b.lvl) - number(a.lvl),
  recent_activity: (a, b) => number(b.recent_activity) - number(a.recent_activity),
};

/** Those who can get a gift now, in the order that the player wants. */
export const giftable = (allies: GiftableAlly[], filter: AllyFilter, sort: string): GiftableAlly[] =>
  allies.filter((ally) => Boolean(ally.can_gift) && belongs[filter](ally)).sort(orders[sort]);
