import type { FactionMember, FactionMembers } from '../../../contract/factions';
import { listOf } from '../../../plugins/given';

type Members = NonNullable<FactionMembers['members']>;

/** Whom the player may act on. */
interface Rights {
  officers: boolean;
  members: boolean;
}

/** The leader may act on everybody else, officers on plain members. */
function rightsOf({ leader, officers }: Members, player: unknown): Rights {
  if (!leader) return { officers: false, members: false };
  const is = ({ u_id }: FactionMember) => String(u_id) === String(player);
  const leads = officers !== undefined && is(leader);
  return { officers: leads, members: leads || listOf(officers).some(is) };
}

/** Who is who, in the order of their rank. */
export function ranks({ members }: Pick<FactionMembers, 'members'>, player: unknown) {
  if (!members) return [];
  const { leader, officers, members: plain } = members;
  const rights = rightsOf(members, player);
  return [
    { heading: 'leader' as const, members: leader ? [leader] : [], may_act: false },
    { heading: 'officers' as const, members: listOf(officers), may_act: rights.officers },
    { heading: 'plain_members' as const, members: listOf(plain), may_act: rights.members },
  ].filter((rank) => rank.members.length > 0);
}

export function connections({
  friends,
  enemies,
  con_flags = {},
}: Pick<FactionMembers, 'friends' | 'enemies' | 'con_flags'>) {
  const flying = (list: FactionMembers['friends']) =>
    listOf(list).map((each) => ({ ...each, flag: con_flags[each.id] }));
  const [allies, foes] = [flying(friends), flying(enemies)];
  return {
    allies,
    foes,
    friend_count: allies.length,
    enemy_count: foes.length,
    connection_count: allies.length + foes.length,
  };
}
