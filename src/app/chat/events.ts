import type { ChatMessage } from './message';

/** What follows the chat: the footer's strip, and the chat screen. */
export interface ChatReceiver {
  chatEvent(type: ReceiverEvent, args: unknown[]): void;
  /** For the log. */
  view_name?: string | null;
}

export interface Group {
  _id: string | number;
  name: string;
  count: number;
}

export interface GroupInvitation {
  g_id: string | number;
  name: string;
  /** Who invites. */
  s_id: string;
}

export interface GroupMember {
  u_id: string | number;
  name: string;
  is_owner: boolean;
  is_officer: boolean;
}

type History = [messages: ChatMessage[] | null, extra: ChatMessage | 0 | undefined];

/** Everything that receivers hear, with the values that come with it. */
export interface ReceiverEvents {
  chat_message: [ChatMessage];
  history: History;
  groups_history: [
    ...History,
    name: string,
    id: Group['_id'],
    active: number,
    is_owner: boolean,
    is_officer: boolean,
  ];
  server_response: [unknown, unknown, text: string, unknown];
  no_faction: [];
  lounge_opt: [];
  lounge_opt_invalid: [];
  lounge_closed: [];
  group_list_dd: [Group[]];
  group_list: [Group[]];
  group_list_all: [Group[], unknown, unknown];
  notifications_list: [GroupInvitation[]];
  group_settings: [GroupMember[], id: Group['_id'], unknown, blocked: string];
  removed_from_group: [name: string];
  group_join_error: [];
  group_invite_response: [text: string];
  group_create_response: [unknown, unknown, id: Group['_id'], message: string, code: number];
  group_edit: [id: Group['_id'], owner: GroupMember['u_id'], is_public: number, name: string];
  group_edit_response: [message: string, name: string, error: { error?: boolean } | null];
  group_settings_user_response_mobile: [success: boolean, message: string];
  /** The connection broke off; the engine makes a new one and goes back to where it was. */
  connection_lost: [];
  connection_up: [];
}

export type ReceiverEvent = keyof ReceiverEvents;

type Told = [type: ReceiverEvent, ...args: unknown[]];

const as =
  (type: ReceiverEvent) =>
  (...values: unknown[]): Told[] => [[type, ...values]];

/** What the chat server says, by event, in the words of the receivers. */
// biome-ignore lint/suspicious/noExplicitAny: each event carries values of its own
export const serverEvents: Record<string, (...values: any[]) => Told[]> = {
  chat: as('chat_message'),
  display_server_response: as('server_response'),
  history: as('history'),
  groups_history: (list, extra, ...group) => [
    ['history', list, extra],
    ['groups_history', list, extra, ...group],
  ],
  failed_faction: as('no_faction'),
  display_lounge_opt: (level, needed) => [[level >= needed ? 'lounge_opt' : 'lounge_opt_invalid']],
  lounge_closed: as('lounge_closed'),
  groups_list_dd: as('group_list_dd'),
  groups_list: as('group_list'),
  groups_list_all: as('group_list_all'),
  notifications_list: as('notifications_list'),
  build_group_settings_page: (members, id, _rights, active, blocked) => [
    ['group_settings', members, id, active, blocked],
  ],
  removed_from_group: as('removed_from_group'),
  join_group_error: as('group_join_error'),
  group_invite_response: as('group_invite_response'),
  display_server_response_create: as('group_create_response'),
  build_group_edit_page: ({ _id, u_id, private: isPublic, name }) => [
    ['group_edit', _id, u_id, isPublic, name],
  ],
  display_update_group_success: as('group_edit_response'),
  display_response_group_user_edit: as('group_settings_user_response_mobile'),
};
