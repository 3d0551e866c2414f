import type { Count, PlainText } from './values';

/** The chat server is a Socket.IO endpoint of its own. It takes a player's words once it has taken their sign-on. */

/** One line. */
export interface ChatMessage {
  /** 0 for what the game itself says. */
  u_id: number;
  name: PlainText;
  img?: string;
  /** Seconds since the epoch. */
  ts?: number;
  /** With `u_id` 0 it may hold links to the web: `<a data-url="https://...">Read on</a>`. */
  msg?: string;
  chat_color?: number;
  /** It was written on a phone. */
  mobile?: boolean;
  /** 0 to 4. */
  raid_team?: number;
  /** 1: not for histories. */
  flag?: number;
}

type GroupId = Count;

export interface Group {
  _id: GroupId;
  name: PlainText;
  /** How many members it has. */
  count: number;
}

export interface GroupInvitation {
  g_id: GroupId;
  name: PlainText;
  /** Who invites. */
  s_id: PlainText;
}

export interface GroupMember {
  u_id: Count;
  name: PlainText;
  is_owner: boolean;
  is_officer: boolean;
}

/** The extra line belongs to the jobs, and to rooms where nobody spoke. */
type History = [messages: ChatMessage[] | null | undefined, extra: ChatMessage | 0 | null | undefined];

/** What the server says. */
export interface ChatNews {
  /** The player is signed on. */
  auth_success(about: { lounge?: boolean }): void;
  auth_failure(): void;
  /** Answers each credential: whether the player has a faction to talk to. */
  handshake_callback(in_faction: boolean): void;
  /** Their ids. */
  mute_user_list(players: string[]): void;

  chat(message: ChatMessage): void;
  /** The player is in the room that they asked for. */
  history(...history: History): void;
  groups_history(
    ...group: [
      ...History,
      name: PlainText,
      id: GroupId,
      active: number,
      is_owner: boolean,
      is_officer: boolean,
    ]
  ): void;
  /**
   * The player stays in the room before: there is no faction, the lounge asks first, or it takes nobody any more. Whoever
   * is in the room of a faction when they leave it or are put out hears the first at once.
   */
  failed_faction(): void;
  display_lounge_opt(level: number, needed: number): void;
  lounge_closed(): void;
  /** How something went that was done to a group. A refusal holds the word "Please". */
  display_server_response(success: boolean, code: number, text: PlainText, rest: unknown): void;

  /** The player's own, for the header; as a list; and a page of all public ones. */
  groups_list_dd(groups: Group[]): void;
  groups_list(groups: Group[]): void;
  groups_list_all(groups: Group[], page: number, total: number): void;
  notifications_list(invitations: GroupInvitation[]): void;
  removed_from_group(name: PlainText): void;
  /** The player is in as many as one can be. */
  join_group_error(): void;
  /** Exactly "Invite sent." is a success. */
  group_invite_response(text: PlainText): void;
  /** Below 1, the code says why there is no group: -1 its name is taken, -2 there are too many, -3 it has no name. */
  display_server_response_create(
    success: boolean,
    rest: unknown,
    id: GroupId,
    message: PlainText,
    code: number,
  ): void;
  /** Those who are kept out come as JSON, each with `u_id` and `name`. */
  build_group_settings_page(
    members: GroupMember[],
    id: GroupId,
    rights: boolean,
    active: number,
    blocked: string,
  ): void;
  /** Although it is called private, 1 is a public group. */
  build_group_edit_page(group: { _id: GroupId; u_id: Count; private: number; name: PlainText }): void;
  display_update_group_success(message: PlainText, name: PlainText, error: { error?: boolean } | null): void;
  /** How an action on a member went. */
  display_response_group_user_edit(success: boolean, message: PlainText): void;
}

/** The player's id, the group's, and true. */
type OnMember = (player: string, group: GroupId, yes: true) => void;

/** What the client says. */
export interface ChatOrders {
  authenticate(
    credential: unknown,
    u_id: unknown,
    name: unknown,
    install: unknown,
    invite_code: unknown,
    picture: unknown,
    level: unknown,
    is_tessaro: 0 | 1,
    no: false,
    three: 3,
    network: 'facebook' | 'tessaroplay',
    yes: true,
  ): void;
  /** A newer credential, once the player has joined a faction. */
  chat_handshake(credential: unknown): void;

  /** To the room that the player is in, or to the one named. */
  chat(text: string, room?: string): void;
  join_room(room: string): void;
  /** The same for the room that the player is in. */
  world_history(): void;
  get_room_history(room: string): void;
  opt_in_lounge(): void;
  /** Needs no answer: the client asks for another room right after it. */
  opt_out_lounge(): void;
  mute_user(player: string): void;
  unmute_user(player: Count): void;
  /** The player looks at the colours for names. */
  shop(): void;

  get_group_notifications(): void;
  /** Empty for the list on the page. */
  get_groups_list(place: 'dropdown' | ''): void;
  /** Pages count from 1. */
  get_all_groups_list(page: number): void;
  /** The ways into a group: of its members, of newcomers, and of those who were invited. */
  group_switch(group: GroupId): void;
  group_join(group: GroupId): void;
  group_accept_invite(group: GroupId, none: null): void;
  group_decline_invite(group: GroupId, none: null): void;
  group_leave(group: GroupId): void;
  group_delete(group: GroupId): void;
  group_create(name: string, is_public: number, none: null): void;
  get_group_edit(group: GroupId): void;
  group_settings_changed(group: GroupId, name: string, is_public: number): void;
  get_group_settings(group: GroupId, yes: true): void;
  /** By the player's name or id, as somebody has typed it. */
  group_invite(player: string, group: GroupId, by: 'name' | 'id'): void;
  make_gc_officer: OnMember;
  rm_gc_officer: OnMember;
  group_remove_user: OnMember;
  ban_gc_user: OnMember;
  unblock_user_from_gc: OnMember;
  transfer_gc_group: OnMember;
  /** The player came by a group's code, or it was worth nothing any more. */
  joining_group_msg(): void;
  expired_group_invite_url(): void;
}
