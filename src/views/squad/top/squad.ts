import type { Count } from '../../../ui/numbers';
import type { SquadItems } from '../../fights/cards/armed_squad';
import type { HiredMember } from '../hired/member';
import type { HiredOffer } from '../hired/offers';

/** Somebody in the squad: an ally, or somebody hired. */
export interface Member extends Partial<HiredMember> {
  u_id?: Count;
  name?: string;
  lvl?: Count;
  src?: string;
  hired?: boolean;
  /** The name and the rank of somebody hired. */
  alias_0?: string;
  alias_1?: string;
  online?: boolean;
  /** When they were last active. */
  c_date?: string;
  in_top?: boolean;
  can_en_boost?: boolean;
  can_stm_boost?: boolean;
  can_gift?: boolean;
}

/** Only allies have a `csrc`, their picture. */
export interface TopMember extends Member {
  csrc?: string;
  empty?: boolean;
}

export interface SquadAnswer {
  top_alliance?: TopMember[];
  alliance?: Member[];
  p_max?: Count;
  p_curr?: Count;
  count?: Count;
  /** The one member that was asked for. */
  target_id?: Count;
  stats?: SquadItems & Record<string, unknown>;
  /** What the top squad is worth in attack and in defense, then what it could be worth. */
  att_tot?: Count;
  att_max?: Count;
  def_tot?: Count;
  def_max?: Count;
  bonus_bars?: { att_percent?: Count; def_percent?: Count };
  purchasable_squad?: HiredOffer[];
}

/** All that is known of the squad by now. */
export interface Squad extends Omit<SquadAnswer, 'alliance' | 'p_max' | 'p_curr'> {
  members: Member[];
  /** The same by page, as far as the list was read. */
  listed: Member[][];
  /** How many pages there are. */
  pages: number;
}

export const nobody: Squad = { members: [], listed: [], pages: 0 };

/** Names a member in both lists. */
export const keyOf = (member: TopMember): string =>
  member.csrc || (!member.hired && member.pa_id === undefined)
    ? `ally/${member.u_id}`
    : `hired/${member.pa_id ?? member.u_id}`;

/** An answer renews what it brings. All else stays as it was. */
export function renewed(squad: Squad, answer: SquadAnswer): Squad {
  const { alliance, p_curr, p_max, ...rest } = answer;
  const brought = Object.fromEntries(Object.entries(rest).filter(([, value]) => value !== undefined));
  const next: Squad = { ...squad, ...brought };
  if (Array.isArray(alliance)) {
    const fresh = new Map(alliance.map((member) => [keyOf(member), member]));
    next.listed = squad.listed.map((page) => page.map((member) => fresh.get(keyOf(member)) ?? member));
    if (answer.target_id === undefined) {
      const page = Number(p_curr) || 1;
      next.listed[page - 1] = alliance;
      next.pages = Number(p_max) || page;
      next.listed.splice(next.pages);
    }
  }
  if (Array.isArray(answer.top_alliance)) {
    const top = new Set(answer.top_alliance.map(keyOf));
    const placed = (member: Member): Member => {
      const in_top = top.has(keyOf(member));
      return member.in_top === in_top ? member : { ...member, in_top };
    };
    next.listed = next.listed.map((page) => page.map(placed));
  }
  // Somebody may have moved from one page to the next meanwhile.
  next.members = [...new Map(next.listed.flat().map((member) => [keyOf(member), member])).values()];
  return next;
}

const PAIRS = [
  ['user_armed_count', 'slot_count'],
  ['armor_count', 'max_armor'],
  ['weapon_count', 'max_weapons'],
  ['soldier_count', 'max_soldiers'],
  ['vehicle_count', 'max_vehicles'],
] as const;

/** Whether everybody carries all that they can. What isn't told doesn't count. */
export const isArmed = (stats: Record<string, unknown>): boolean =>
  PAIRS.every(([count, max]) => stats[count] === undefined || Number(stats[count]) === Number(stats[max]));
