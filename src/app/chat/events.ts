import type { ChatNews, Group, GroupMember } from '../../contract/chat_server';

/** What follows the chat: the footer's strip, and the chat screen. */
export interface ChatReceiver {
  chatEvent(type: ReceiverEvent, args: unknown[]): void;
  /** For the log. */
  view_name?: string | null;
}

type Said<Event extends keyof ChatNews> = Parameters<ChatNews[Event]>;

/** Everything that receivers hear, with the values that come with it. */
export interface ReceiverEvents {
  chat_message: Said<'chat'>;
  history: Said<'history'>;
  groups_history: Said<'groups_history'>;
  server_response: Said<'display_server_response'>;
  no_faction: [];
  lounge_opt: [];
  lounge_opt_invalid: [];
  lounge_closed: [];
  group_list_dd: Said<'groups_list_dd'>;
  group_list: Said<'groups_list'>;
  group_list_all: Said<'groups_list_all'>;
  notifications_list: Said<'notifications_list'>;
  group_settings: [members: GroupMember[], id: Group['_id'], active: number, blocked: string];
  removed_from_group: Said<'removed_from_group'>;
  group_join_error: [];
  group_invite_response: Said<'group_invite_response'>;
  group_create_response: Said<'display_server_response_create'>;
  group_edit: [id: Group['_id'], owner: GroupMember['u_id'], is_public: number, name: string];
  group_edit_response: Said<'display_update_group_success'>;
  group_settings_user_response_mobile: Said<'display_response_group_user_edit'>;
  /** The connection broke off; the engine makes a new one and goes back to where it was. */
  connection_lost: [];
  connection_up: [];
}

export type ReceiverEvent = keyof ReceiverEvents;

type Told = { [Event in ReceiverEvent]: [type: Event, ...values: ReceiverEvents[Event]] }[ReceiverEvent];

const as =
  <Event extends ReceiverEvent>(type: Event) =>
  (...values: ReceiverEvents[Event]): Told[] => [[type, ...values] as unknown as Told];

/** What the engine keeps to itself. */
type Own = 'auth_success' | 'auth_failure' | 'handshake_callback' | 'mute_user_list';
export type ServerEvent = Exclude<keyof ChatNews, Own>;

/** What the chat server says, by event, in the words of the receivers. */
export const serverEvents: { [Event in ServerEvent]: (...values: Said<Event>) => Told[] } = {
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
