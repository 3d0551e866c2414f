import type { AnswerTo } from '../../../contract';
import type { SquadItems, SquadMember, TopMember, WholeSquad } from '../../../contract/squad';
import { listOf, told } from '../../../plugins/given';

/** All that is known of the squad by now. */
export interface Squad extends Omit<WholeSquad, 'alliance' | 'p_max' | 'p_curr'> {
  top_alliance: TopMember[];
  members: SquadMember[];
  /** The same by page, as far as the list was read. */
  listed: SquadMember[][];
  /** How many pages there are. */
  pages: number;
}

export const firstSeen = (answer: WholeSquad): Squad =>
  renewed({ top_alliance: [], members: [], listed: [], pages: 0 }, answer);

/** Names a member in both lists. */
export const keyOf = ({ u_id, pa_id }: SquadMember | TopMember): string =>
  pa_id === undefined ? `ally/${u_id}` : `hired/${pa_id}`;

/** An answer renews what it brings, the list by the page that was asked for. All else stays as it was. */
export function renewed(squad: Squad, answer: WholeSquad | AnswerTo<'load_support_squad'>, asked = 1): Squad {
  const { alliance, p_curr = asked, p_max = Math.max(asked, squad.pages), ...others } = answer;
  const brought = told(others);
  const next: Squad = { ...squad, ...brought, top_alliance: squad.top_alliance };
  const members = listOf(alliance);
  const fresh = new Map(members.map((member) => [keyOf(member), member]));
  next.listed = squad.listed.map((page) => page.map((member) => fresh.get(keyOf(member)) ?? member));
  if (alliance && !('target_id' in brought)) {
    next.listed[Number(p_curr) - 1] = members;
    next.pages = Number(p_max);
    next.listed.splice(next.pages);
  }
  if ('top_alliance' in answer) {
    next.top_alliance = listOf(answer.top_alliance);
    const top = new Set(next.top_alliance.map(keyOf));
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
export const isArmed = (stats: Partial<SquadItems> = {}): boolean =>
  PAIRS.every(
    ([count, max]) =>
      stats[count] === undefined || stats[max] === undefined || Number(stats[count]) === Number(stats[max]),
  );
