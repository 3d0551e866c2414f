import type { Waiting } from '../../../contract/earnings';
import { isRecord } from '../../../plugins/record';
import { integer } from '../../../ui/numbers';

export interface ListedFaction {
  /** Requests to join name it by the first, lists of factions by the second. */
  id?: number | string;
  f_id?: number | string;
  tag: string;
  name: string;
  src?: string;
  flag?: string;
  qty?: number | string;
  size?: number | string;
  div?: string;
  division?: string;
  ext_msg?: string;
  /** The player's own has it, and it isn't empty. */
  in_faction?: unknown;
}

export interface FactionListAnswer extends Waiting {
  faction_list?: {
    page?: number | string;
    page_count?: number | string;
    next_pg?: number | string;
    prev_pg?: number | string;
    factions?: ListedFaction[];
  };
  requests?: ListedFaction[];
}

const isOwn = ({ in_faction }: ListedFaction): boolean => in_faction !== undefined && in_faction !== '';

export const factionRow = ({ id, f_id, src, flag, qty, size, div, division, ...faction }: ListedFaction) => ({
  ...faction,
  id: f_id ?? id,
  picture: src ?? flag,
  members: qty ?? size,
  division: div ?? division,
});

/** False when the answer holds no list. */
export function listPage({ faction_list, requests }: FactionListAnswer, has_faction: boolean) {
  if (!isRecord(faction_list)) return false;
  const { page, page_count, next_pg, prev_pg, factions = [] } = faction_list;
  const own = factions.filter(isOwn).at(-1);
  return {
    page: integer(page) ?? 1,
    max_pages: integer(page_count) ?? 1,
    next_pg: integer(next_pg) || false,
    prev_pg: integer(prev_pg) || false,
    user_faction: own && factionRow(own),
    factions: factions.filter((faction) => !isOwn(faction)),
    requests: (!own && requests) || [],
    num_requests: requests?.length ?? 0,
    has_pending_requests: !own && Boolean(requests?.length),
    may_create: !own && !has_faction,
  };
}
