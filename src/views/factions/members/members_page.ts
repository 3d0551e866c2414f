import { isRecord } from '../../../plugins/record';

export interface Member {
  u_id: number | string;
  name: string;
  src?: string;
  status?: string;
  online_status?: string;
  war_status?: unknown;
  daily?: number | string;
  season?: number | string;
  season_max?: number | string;
}

interface Connection {
  id: number | string;
  tag: string;
}

export interface MembersAnswer {
  /** Missing where the faction hides its members. */
  members?: { leader?: Member; officers?: Member[]; members?: Member[] };
  count?: number | string;
  max?: number | string;
  daily_max?: number | string;
  season_max?: number | string;
  friends?: Connection[] | Record<string, Connection>;
  enemies?: Connection[] | Record<string, Connection>;
  con_flags?: Record<string, string>;
}

export interface Rights {
  user_can_kick_officers: boolean;
  user_can_kick_members: boolean;
}

/** The leader may act on everybody else, officers on plain members. */
export function rightsOf({ leader, officers }: MembersAnswer['members'] & {}, player: unknown): Rights {
  const is = (member: Member) => String(member.u_id) === String(player);
  const leads = Boolean(leader && officers && is(leader));
  return {
    user_can_kick_officers: leads,
    user_can_kick_members: leads || Boolean(leader && officers?.some(is)),
  };
}

/** Who is who, in the order of their rank. */
export function ranks({ members }: MembersAnswer, player: unknown) {
  if (!members) return [];
  const { leader, officers = [], members: plain = [] } = members;
  const rights = rightsOf(members, player);
  return [
    { heading: 'leader' as const, members: leader ? [leader] : [], may_act: false },
    { heading: 'officers' as const, members: officers, may_act: rights.user_can_kick_officers },
    { heading: 'plain_members' as const, members: plain, may_act: rights.user_can_kick_members },
  ].filter((rank) => rank.members.length > 0);
}

const listOf = (connections: MembersAnswer['friends'] = []): Connection[] =>
  Object.values(connections).filter(isRecord) as unknown as Connection[];

export function connections({ friends, enemies, con_flags = {} }: MembersAnswer) {
  const withFlags = (list: Connection[]) => list.map((each) => ({ ...each, flag: con_flags[each.id] }));
  const [allies, foes] = [withFlags(listOf(friends)), withFlags(listOf(enemies))];
  return {
    allies,
    foes,
    friend_count: allies.length,
    enemy_count: foes.length,
    connection_count: allies.length + foes.length,
  };
}
