import type { AnswerTo } from '../../../contract';
import type { SquadItems, SquadMember, TopMember, WholeSquad } from '../../../contract/squad';

/** All that is known of the squad by now. */
export interface Squad extends Omit<WholeSquad, 'alliance' | 'p_max' | 'p_curr'> {
  members: SquadMember[];
  /** The same by page, as far as the list was read. */
  listed: SquadMember[][];
  /** How many pages there are. */
  pages: number;
}

export const firstSeen = (answer: WholeSquad): Squad =>
  renewed({ ...answer, members: [], listed: [], pages: 0 }, answer);

/** Names a member in both lists. */
export const keyOf = ({ u_id, pa_id }: SquadMember | TopMember): string =>
  pa_id === undefined ? `ally/${u_id}` : `hired/${pa_id}`;

/** An answer renews what it brings. All else stays as it was. */
export function renewed(squad: Squad, answer: WholeSquad | AnswerTo<'load_support_squad'>): Squad {
  const { alliance, p_curr, p_max, ...brought } = answer;
  const next: Squad = { ...squad, ...brought };
  const fresh = new Map(alliance.map((member) => [keyOf(member), member]));
  next.listed = squad.listed.map((page) => page.map((member) => fresh.get(keyOf(member)) ?? member));
  if (!('target_id' in answer)) {
    next.listed[Number(p_curr) - 1] = alliance;
    next.pages = Number(p_max);
    next.listed.splice(next.pages);
  }
  if ('top_alliance' in answer) {
    const top = new Set(answer.top_alliance.map(keyOf));
    const placed = (member: SquadMember): SquadMember => {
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
export const isArmed = (stats: Partial<SquadItems>): boolean =>
  PAIRS.every(([count, max]) => stats[count] === undefined || Number(stats[count]) === Number(stats[max]));
