import type { GroupMember } from '../../../contract/chat_server';
import { framework } from '../../../plugins/framework';

export type Rights = 'owner' | 'officer' | 'none';

export function rightsOf(members: GroupMember[], id: unknown): Rights {
  const own = members.find(({ u_id }) => String(u_id) === String(id));
  if (own?.is_owner === true) return 'owner';
  return own?.is_officer === true ? 'officer' : 'none';
}

/** The owner may act on everybody else, officers on plain members. */
export const memberRows = (members: GroupMember[], rights: Rights) =>
  members.map((member) => ({
    ...member,
    may_edit: !member.is_owner && (rights === 'owner' || (rights === 'officer' && !member.is_officer)),
  }));

export function readBlocked(text: string): Pick<GroupMember, 'u_id' | 'name'>[] {
  try {
    const list = JSON.parse(text);
    return Array.isArray(list) ? list : [];
  } catch (error) {
    framework.err('ChatView :: Unable to read blocked players', error);
    return [];
  }
}
