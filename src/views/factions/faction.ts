import { isRecord } from '../../plugins/record';
import { integer } from '../../ui/numbers';

/** What every page of a faction knows of it. A back step returns to the page with this record. */
export interface Faction {
  id: string;
  tag: string;
  name: string;
  flag: string;
  /** It is the player's own. */
  is_member: boolean;
  is_recruiting: boolean;
}

interface Described {
  f_id?: number | string;
  tag?: string;
  name?: string;
  flag?: string;
  is_in_faction?: unknown;
  recruiting?: number | string;
}

export const recruits = (recruiting: unknown): boolean => integer(recruiting) === 1;

/** False when the answer is about no faction. */
export function readFaction(answer: Described): Faction | false {
  if (!isRecord(answer) || !answer.f_id) return false;
  const { f_id, tag = '', name = '', flag = '', is_in_faction, recruiting } = answer;
  return {
    id: String(f_id),
    tag,
    name,
    flag,
    is_member: Boolean(is_in_faction),
    is_recruiting: recruits(recruiting),
  };
}
