/*
 * Builds the handlers for a player's group events, one set per connection. A Desk holds that
 * connection's player and socket and the steps that several handlers need: entering, inviting,
 * expelling and checking rights. Three builders make handlers for visiting, owning and managing
 * members, and groupEvents merges them into one object. The groups themselves live in the world
 * and are changed in place, so the other connections see a change at once.
 */
import { type Group, MOST_GROUPS } from '../world/groups';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import type { ChatSocket, Events, Guest } from '.';
import type { Rooms } from './rooms';

const A_PAGE = 10;

const addressOf = (group: Group): string => `group:${group.id}`;
const summary = ({ id, name, members }: Group) => ({ _id: id, name, count: members.size });

/** How a player gets into groups, and what all of these events share. */
class Desk {
  /**
   * These three are shortcuts into guest and world, so that the builders below can destructure
   * them.
   */
  readonly player: Player;
  readonly socket: ChatSocket;
  readonly groups: World['groups'];

  constructor(
    private readonly guest: Guest,
    readonly rooms: Rooms,
    readonly world: World,
  ) {
    this.player = guest.player;
    this.socket = guest.socket;
    this.groups = world.groups;
  }

  /**
   * Shows a plain text to this connection alone; the other values are the same on each call.
   */
  say(text: string): void {
    this.socket.emit('display_server_response', true, 0, text, 0);
  }

  /**
   * The caller decides through allowed whether this way in is open to the player; groups.refusal
   * adds the group's own reasons. A missing group gets the same answer as a closed one.
   */
  enter(group: Group | undefined, allowed: boolean): void {
    const { player } = this;
    const refusal = group && this.groups.refusal(group, player);
    // Comes first, so a full group is reported as full even where allowed is false.
    if (refusal === 'full') this.socket.emit('join_group_error');
    else if (!group || refusal || !allowed)
      this.say('Please choose another group. This one is closed to you.');
    else {
      // Adding a present member changes nothing, which lets group_switch use this path too. The
      // invitation is used up on entry.
      group.members.add(player);
      group.invited.delete(player);
      this.open(group);
    }
  }

  private open(group: Group): void {
    const { player, world } = this;
    const address = addressOf(group);
    // Leaves the previous room first, so this connection follows one room at a time.
    this.guest.moveTo(address);
    player.chat.group = group.id;
    const active = [...group.members].filter((member) => world.isOnline(member)).length;
    // The tuple type lets the spread below match the typed arguments of the event.
    const rights = [player === group.owner, group.officers.has(player)] as const;
    const history = this.rooms.history(address);
    this.socket.emit('groups_history', history, 0, group.name, group.id, active, ...rights);
  }

  /**
   * Sends the whole list to all connections of that player, who may be somebody else than this
   * desk's player. The assertion relies on invitationsTo giving just groups whose invited map
   * holds the player.
   */
  sendInvitations(to: Player): void {
    const list = this.groups
      .invitationsTo(to)
      .map((group) => ({ g_id: group.id, name: group.name, s_id: group.invited.get(to)!.name }));
    this.rooms.tell(to, 'notifications_list', list);
  }

  /**
   * The notice goes to the player's mailbox, not to the group's room, so it still arrives after
   * the eviction.
   */
  expel(group: Group, member: Player): void {
    group.remove(member);
    this.rooms.evict(member, addressOf(group));
    this.rooms.tell(member, 'removed_from_group', group.name);
  }

  /** The group, if the player may run it. */
  ownGroup(id: unknown): Group | undefined {
    const group = this.groups.find(id);
    return group?.isRunBy(this.player) ? group : undefined;
  }

  /** An action on a member: officers may act on plain members, the owner on everybody else. */
  onMember(done: string, act: (group: Group, member: Player) => void, ownerOnly = false) {
    // Gives a handler with the player's id first and the group's id second. Ids come from the
    // client, so both are looked up and may be missing.
    return (id: unknown, groupId: unknown): void => {
      const group = this.ownGroup(groupId);
      const member = this.world.player(String(id));
      const owns = group?.owner === this.player;
      // The owner may not be a target, not even their own. An officer acting on another officer
      // fails at isRunBy; with ownerOnly an officer fails on everybody.
      const allowed =
        group && member && member !== group.owner && (owns || (!ownerOnly && !group.isRunBy(member)));
      if (allowed) act(group, member);
      // Uses the permission settled before act ran. Asking again would go wrong after a transfer,
      // when the player no longer owns the group.
      const text = allowed ? `${member.name} ${done}` : 'You may not do that.';
      this.socket.emit('display_response_group_user_edit', Boolean(allowed), text);
    };
  }
}

/** What players do with their groups. */
export function groupEvents(guest: Guest, rooms: Rooms, world: World): Events {
  const desk = new Desk(guest, rooms, world);
  return { ...visitEvents(desk), ...ownerEvents(desk), ...memberEvents(desk) };
}

function visitEvents(desk: Desk): Events {
  // Takes out fields but no methods: those need their this and are called on desk.
  const { groups, player, rooms, socket } = desk;
  return {
    get_group_notifications: () => desk.sendInvitations(player),
    get_groups_list(where) {
      const event = where === 'dropdown' ? 'groups_list_dd' : 'groups_list';
      socket.emit(event, groups.of(player).map(summary));
    },
    get_all_groups_list(page) {
      // Pages count from 1: page 2 starts at 10 and takes entries 10 to 19. A page that is no
      // number gives an empty list.
      const first = (Number(page) - 1) * A_PAGE;
      const list = groups.public.slice(first, first + A_PAGE).map(summary);
      socket.emit('groups_list_all', list, Number(page), groups.public.length);
    },

    group_switch(id) {
      const group = groups.find(id);
      desk.enter(group, Boolean(group?.members.has(player)));
    },
    group_join(id) {
      const group = groups.find(id);
      desk.enter(group, group?.isPublic === true);
    },
    group_accept_invite(id) {
      const group = groups.find(id);
      desk.enter(group, Boolean(group?.invited.has(player)));
      // Sent even if entering failed, so the client's list matches what is still open.
      desk.sendInvitations(player);
    },
    group_decline_invite(id) {
      groups.find(id)?.invited.delete(player);
      desk.sendInvitations(player);
    },
    group_leave(id) {
      const group = groups.find(id);
      if (!group?.members.has(player)) return;
      // An owner has to transfer the group first, so that leaving cannot strip a group of its
      // owner.
      if (group.owner === player) {
        desk.say('Please hand your group over to another member before you leave it.');
        return;
      }
      group.remove(player);
      // Once the socket is out of the room, the chat handler drops words sent without a room name.
      rooms.evict(player, addressOf(group));
      desk.say(`You have left ${group.name}.`);
    },
    expired_group_invite_url: () => desk.say('This invitation is no longer valid.'),
  };
}

function ownerEvents(desk: Desk): Events {
  const { groups, player, socket } = desk;
  return {
    group_create(typed, isPublic) {
      const name = String(typed).trim();
      const isFull = groups.of(player).length >= MOST_GROUPS;
      // The first problem wins: a blank name gives -3 even if the player also has too many groups.
      // A taken name gives -1, too many groups -2, and success is reported as 1 with the new
      // group's id.
      const problem = (!name && -3) || (groups.named(name) && -1) || (isFull && -2);
      const group = !problem ? groups.found(name, player, isPublic === 1) : undefined;
      socket.emit('display_server_response_create', true, 0, group?.id ?? 0, '', problem || 1);
    },
    group_delete(id) {
      const group = groups.find(id);
      // An unknown id ends here too, since undefined is not the player.
      if (group?.owner !== player) return;
      groups.delete(group);
      for (const member of group.members) if (member !== player) desk.expel(group, member);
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
      // Finding the group itself under the name is fine; otherwise an owner could not change the
      // visibility and keep the name.
      if (!name || (taken && taken !== group)) {
        const problem = name ? 'This group name already exists.' : 'Group names cannot be empty.';
        socket.emit('display_update_group_success', problem, '', { error: true });
        return;
      }
      // Just the number 1 makes a group public; true or '1' makes it private.
      Object.assign(group, { name, isPublic: isPublic === 1 });
      socket.emit('display_update_group_success', 'Your group has been updated.', name, { error: false });
    },
  };
}

function memberEvents(desk: Desk): Events {
  const { player, socket, world } = desk;
  return {
    get_group_settings(id) {
      const group = desk.ownGroup(id);
      if (!group) return;
      const members = [...group.members].map((member) => ({
        u_id: member.id,
        name: member.name,
        is_owner: member === group.owner,
        is_officer: group.officers.has(member),
      }));
      const blocked = [...group.blocked].map(({ id, name }) => ({ u_id: id, name }));
      // Blocked players travel as JSON text, unlike the members, which go as an array.
      const keptOut = JSON.stringify(blocked);
      socket.emit('build_group_settings_page', members, group.id, true, members.length, keptOut);
    },
    group_invite(typed, groupId, by) {
      const group = desk.ownGroup(groupId);
      // Names are compared without regard to case or outer spaces: ' WREN ' finds Wren. With by
      // set to 'id', '42' finds the player with id 42.
      const wanted = String(typed).trim().toLowerCase();
      const found = world.players.find(
        ({ id, name }) => wanted === (by === 'id' ? String(id) : name.toLowerCase()),
      );
      // The order matters: the later checks may assert found because the first one has already
      // caught a missing player.
      const problem =
        (!found && 'No player was found.') ||
        (!group && 'You may not invite players to this group.') ||
        (group?.members.has(found!) && `${found!.name} is already a member.`);
      if (!problem) {
        // The map holds who invited, so a second invitation replaces the name shown to the invited
        // player.
        group!.invited.set(found!, player);
        desk.sendInvitations(found!);
      }
      socket.emit('group_invite_response', problem || 'Invite sent.');
    },

    make_gc_officer: desk.onMember('is now an officer.', (group, member) => group.officers.add(member), true),
    rm_gc_officer: desk.onMember(
      'is no longer an officer.',
      (group, member) => group.officers.delete(member),
      true,
    ),
    group_remove_user: desk.onMember('has been removed.', (group, member) => desk.expel(group, member)),
    ban_gc_user: desk.onMember('has been blocked.', (group, member) => group.blocked.add(member)),
    unblock_user_from_gc: desk.onMember('may come back.', (group, member) => group.blocked.delete(member)),
    transfer_gc_group: desk.onMember(
      'owns this group now.',
      (group, member) => {
        // The new owner gives up the officer's entry, so the role is not held twice.
        group.officers.delete(member);
        group.owner = member;
      },
      true,
    ),
  };
}
