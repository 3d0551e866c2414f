import type { Waiting } from '../../../contract/earnings';
import { isRecord } from '../../../plugins/record';
import { badgeText, integer } from '../../../ui/numbers';
import { recruits } from '../faction';
import { type QuestBlock, questPage } from '../quests/quest_page';

interface War {
  is_active?: unknown;
  enrolled?: unknown;
  /** Unix seconds. */
  start_ts?: number | string;
  end_ts?: number | string;
}

export interface FactionAnswer extends Waiting {
  f_id?: number | string;
  name?: string;
  tag?: string;
  flag?: string;
  ext_msg?: string;
  int_msg?: string;
  recruiting?: number | string;
  is_in_faction?: unknown;
  can_request_join?: unknown;
  auto_invite?: unknown;
  is_civil_war?: unknown;
  faction_rank?: number | string;
  faction_alerts?: number | string;
  leader_id?: number | string;
  awards?: { path: string; count: number | string }[];
  war_data?: War;
  faction_quest?: QuestBlock;
  display_auto_invite_notice?: unknown;
}

type Membership = 'settings' | 'join' | 'join_auto' | 'cancel' | 'closed';

/** What the first button of the profile offers. */
export function membershipOf(answer: FactionAnswer): Membership {
  if (answer.is_in_faction) return 'settings';
  if (!recruits(answer.recruiting)) return 'closed';
  if (!answer.can_request_join) return 'cancel';
  return answer.auto_invite ? 'join_auto' : 'join';
}

const yesNo = (value: unknown): string => (value ? 'Yes' : 'No');

export function profilePage(answer: FactionAnswer) {
  const { is_civil_war, recruiting, faction_rank, war_data, faction_quest, awards = [] } = answer;
  return {
    ...answer,
    faction_alerts: badgeText(integer(answer.faction_alerts) ?? 0),
    [`may_${membershipOf(answer)}`]: true,
    is_recruiting: yesNo(recruits(recruiting)),
    has_civil_war: is_civil_war !== undefined,
    is_civil_war: yesNo(is_civil_war),
    has_points: Boolean(faction_rank),
    awards,
    has_awards: awards.length > 0,
    war: warPage(war_data, Boolean(answer.is_in_faction)),
    quests: faction_quest && questPage(faction_quest),
  };
}

/** The ways into the war: members see their own, everybody else the war itself. */
export function warPage(war: War | undefined, is_member: boolean) {
  const enrolled = Boolean(war?.enrolled);
  const active = Boolean(war?.is_active);
  return {
    enrolled,
    active,
    is_member,
    may_enter: is_member && enrolled && active,
    may_view: is_member && !active,
    may_join: is_member && !active && !enrolled,
    is_in: is_member && !active && enrolled,
    may_go: !is_member || (active && !enrolled),
  };
}

/** Until the war ends, or begins; 0 where nothing is to be counted. */
export function secondsOfWar(war: unknown, now: number): number {
  if (!isRecord(war)) return 0;
  const time = integer(war.is_active ? war.end_ts : war.start_ts) ?? 0;
  return Math.max(0, time - now);
}
