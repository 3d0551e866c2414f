/*
 * Answers a player's group events through closures over one connection's guest, the rooms and the
 * world. Small helpers check rights, move the connection between rooms and notify others; the
 * returned object maps event names to handlers that call them. Handlers look a group up by the id
 * from the client on each call, so a deleted group or a lost right takes effect at the next event.
 * Replies go to this socket, while news for other players goes through their mailboxes.
 */
import { type Group, MOST_GROUPS } from '../world/groups';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import type { Events, Guest } from '.';
import type { Rooms } from './rooms';

const A_PAGE = 10;

const addressOf = (group: Group): string => `group:${group.id}`;
/**
 * The client gets the number of members, not the members themselves.
 */
const summary = ({ id, name, members }: Group) => ({ _id: id, name, count: members.size });

/** What players do with their groups. */
export function groupEvents(guest: Guest, rooms: Rooms, world: World): Events {
  const { player, socket } = guest;
  const { groups } = world;

  const say = (text: string) => socket.emit('display_server_response', true, 0, text, 0);

  // Assumes that the right to enter has been checked; enter is its one caller.
  const open = (group: Group): void => {
    const address = addressOf(group);
    guest.moveTo(address);
    player.chat.group = group.id;
    // Counts members who are online anywhere in the world, whether or not they have this room
    // open.
    const active = [...group.members].filter((member) => world.isOnline(member)).length;
    const rights = [player === group.owner, group.officers.has(player)] as const;
    socket.emit('groups_history', rooms.history(address), 0, group.name, group.id, active, ...rights);
  };

  // Switching, joining and accepting an invitation all end here and differ in how they work out
  // allowed. A full group has its own event; the other refusals share one text.
  const enter = (group: Group | undefined, allowed: boolean): void => {
    const refusal = group && groups.refusal(group, player);
    if (refusal === 'full') socket.emit('join_group_error');
    else if (!group || refusal || !allowed) say('Please choose another group. This one is closed to you.');
    else {
      group.members.add(player);
      // Without this the group would stay in the player's list of invitations after they had
      // joined.
      group.invited.delete(player);
      open(group);
    }
  };

  // Goes to all connections of the given player, so an invitation shows up in each open window.
  // s_id carries the name of whoever invited.
  const sendInvitations = (to: Player): void => {
    const list = groups
      .invitationsTo(to)
      .map((group) => ({ g_id: group.id, name: group.name, s_id: group.invited.get(to)!.name }));
    rooms.tell(to, 'notifications_list', list);
  };

  // Membership ends before the room is left, so a later group_switch is refused. The mailbox is a
  // separate room and still delivers the notice.
  const expel = (group: Group, member: Player): void => {
    group.remove(member);
    rooms.evict(member, addressOf(group));
    rooms.tell(member, 'removed_from_group', group.name);
  };

  /** The group, if the player may run it. */
  const ownGroup = (id: unknown): Group | undefined => {
    // Gives undefined both for an unknown group and for one the player may not run; callers treat
    // the two alike.
    const group = groups.find(id);
    return group?.isRunBy(player) ? group : undefined;
  };

  /** An action on a member: officers may act on plain members, the owner on everybody else. */
  const onMember =
    (done: string, act: (group: Group, member: Player) => void, ownerOnly = false) =>
    (id: unknown, groupId: unknown): void => {
      const group = ownGroup(groupId);
      const member = world.player(String(id));
      const owns = group?.owner === player;
      // Example: an officer may remove a plain member, but not another officer or the owner. The
      // owner may act on both of the former, yet not on themselves.
      const allowed =
        group && member && member !== group.owner && (owns || (!ownerOnly && !group.isRunBy(member)));
      // Runs before the answer is sent, so the client hears of success after the change is made.
      // If act throws, no success is reported.
      if (allowed) act(group, member);
      const text = allowed ? `${member.name} ${done}` : 'You may not do that.';
      socket.emit('display_response_group_user_edit', Boolean(allowed), text);
    };

  // The calls of onMember run while this object is built, so the helpers, being constants, have to
  // stand above it.
  return {
    get_group_notifications: () => sendInvitations(player),
    get_groups_list(where) {
      const event = where === 'dropdown' ? 'groups_list_dd' : 'groups_list';
      socket.emit(event, groups.of(player).map(summary));
    },
    get_all_groups_list(page) {
      // Page 1 covers entries 0 to 9 and page 3 entries 20 to 29. Past the end the list is empty,
      // but the total is still sent.
      const first = (Number(page) - 1) * A_PAGE;
      const list = groups.public.slice(first, first + A_PAGE).map(summary);
      socket.emit('groups_list_all', list, Number(page), groups.public.length);
    },

    group_switch(id) {
      const group = groups.find(id);
      // Members alone may switch. Boolean turns the undefined of a missing group into a plain
      // refusal.
      enter(group, Boolean(group?.members.has(player)));
    },
    group_join(id) {
      const group = groups.find(id);
      // The strict comparison also refuses a missing group.
      enter(group, group?.isPublic === true);
    },
    group_accept_invite(id) {
      const group = groups.find(id);
      enter(group, Boolean(group?.invited.has(player)));
      sendInvitations(player);
    },
    group_decline_invite(id) {
      // An unknown group is passed over, and the client still gets its current list.
      groups.find(id)?.invited.delete(player);
      sendInvitations(player);
    },
    group_leave(id) {
      const group = groups.find(id);
      // Without this check a stranger would be told that they had left the group.
      if (!group?.members.has(player)) return;
      if (group.owner === player) {
        say('Please hand your group over to another member before you leave it.');
        return;
      }
      group.remove(player);
      rooms.evict(player, addressOf(group));
      say(`You have left ${group.name}.`);
    },

    group_create(typed, isPublic) {
      const name = String(typed).trim();
      const isFull = groups.of(player).length >= MOST_GROUPS;
      // Checked in the order blank, taken, too many: a taken name from a player at the limit gives
      // -1, not -2. The result is false if all is well, and the reply then carries 1.
      const problem = (!name && -3) || (groups.named(name) && -1) || (isFull && -2);
      const group = !problem ? groups.found(name, player, isPublic === 1) : undefined;
      socket.emit('display_server_response_create', true, 0, group?.id ?? 0, '', problem || 1);
    },
    group_delete(id) {
      const group = groups.find(id);
      if (group?.owner !== player) return;
      groups.delete(group);
      // Deleting from a Set during the walk is allowed in JavaScript: members not yet reached are
      // still visited.
      for (const member of group.members) if (member !== player) expel(group, member);
    },
    get_group_edit(id) {
      const group = groups.find(id);
      if (group?.owner !== player) return;
      const { name, isPublic } = group;
      socket.emit('build_group_edit_page', {
        _id: group.id,
        u_id: player.id,
        private: Number(isPublic),
        name,
      });
    },
    group_settings_changed(id, typed, isPublic) {
      const group = groups.find(id);
      const name = String(typed).trim();
      const taken = groups.named(name);
      if (group?.owner !== player) return;
      // The name may belong to this very group, as when the owner changes nothing but the
      // visibility.
      if (!name || (taken && taken !== group)) {
        const problem = name ? 'This group name already exists.' : 'Group names cannot be empty.';
        socket.emit('display_update_group_success', problem, '', { error: true });
        return;
      }
      // Changes the shared object, so whoever holds the group sees the new name. Whatever is not
      // exactly 1 counts as private.
      Object.assign(group, { name, isPublic: isPublic === 1 });
      socket.emit('display_update_group_success', 'Your group has been updated.', name, { error: false });
    },

    get_group_settings(id) {
      // Officers may open these settings too, unlike the edit page, which is for the owner.
      const group = ownGroup(id);
      if (!group) return;
      const members = [...group.members].map((member) => ({
        u_id: member.id,
        name: member.name,
        is_owner: member === group.owner,
        is_officer: group.officers.has(member),
      }));
      const blocked = [...group.blocked].map(({ id, name }) => ({ u_id: id, name }));
      const keptOut = JSON.stringify(blocked);
      socket.emit('build_group_settings_page', members, group.id, true, members.length, keptOut);
    },
    group_invite(typed, groupId, by) {
      const group = ownGroup(groupId);
      // The typed text is trimmed and lowered once; ids are compared as text, so '042' does not
      // find player 42.
      const wanted = String(typed).trim().toLowerCase();
      const found = world.players.find(
        ({ id, name }) => wanted === (by === 'id' ? String(id) : name.toLowerCase()),
      );
      const problem =
        (!found && 'No player was found.') ||
        (!group && 'You may not invite players to this group.') ||
        (group?.members.has(found!) && `${found!.name} is already a member.`);
      if (!problem) {
        // Both assertions hold because problem is falsy here: the player and the group have been
        // found.
        group!.invited.set(found!, player);
        sendInvitations(found!);
      }
      socket.emit('group_invite_response', problem || 'Invite sent.');
    },

    make_gc_officer: onMember('is now an officer.', (group, member) => group.officers.add(member), true),
    rm_gc_officer: onMember(
      'is no longer an officer.',
      (group, member) => group.officers.delete(member),
      true,
    ),
    group_remove_user: onMember('has been removed.', expel),
    ban_gc_user: onMember('has been blocked.', (group, member) => group.blocked.add(member)),
    unblock_user_from_gc: onMember('may come back.', (group, member) => group.blocked.delete(member)),
    transfer_gc_group: onMember(
      'owns this group now.',
      (group, member) => {
        // Done before the handover, so the new owner does not stay listed as an officer.
        group.officers.delete(member);
        group.owner = member;
      },
      true,
    ),

    expired_group_invite_url: () => say('This invitation is no longer valid.'),
  };
}
