import type { WayIn } from '../../../app/chat/engine';
import type { ReceiverEvents } from '../../../app/chat/events';
import type { Group } from '../../../contract/chat_server';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { html, Markup } from '../../../ui/markup';
import { composer, composerTaps } from '../composer/composer';
import { lineTaps } from '../lines/line_taps';
import { addLine, fillLines, followTalk, linesPage } from '../lines/lines';
import { backTo, type ChatMode, type ChatPage } from '../mode';
import { rememberRoom } from '../room/remember_room';
import { groupsPage, groupTaps, showLastList } from './header';

interface OpenGroup {
  id: Group['_id'];
  /** How the player comes in, where they aren't a member yet. */
  way?: WayIn;
  /** What the server says once it has let the player in. Until then there is nobody to write to. */
  answer?: { name: string; active: number; is_owner: boolean; is_officer: boolean };
}

/** The talk of one group. */
export const group: ChatMode<OpenGroup> = {
  title: ({ answer }) => answer?.name ?? QorLanguage.fetch('chat.groups'),
  corner: backTo('groups_back_button', showLastList),
  draw({ chat, data: { id, answer } }) {
    const may_manage = answer?.is_owner || answer?.is_officer;
    const bar = answer && html('group_settings_bar', QorLanguage.extend('chat', { ...answer, may_manage }));
    return groupsPage(chat, id, new Markup(`${bar ?? ''}${linesPage()}`));
  },
  footer: ({ data }) => Boolean(data.answer) && composer(),
  addressee: ({ id, answer }) => (answer ? `group:${id}` : undefined),
  drawn({ chat, data }) {
    followTalk();
    if (data.answer) return;
    if (chat.current_room !== 'groups') rememberRoom('groups');
    chat.current_room = 'groups';
    chat.groups.open = data.id;
    chat.engine.qSetup(framework, chat);
    chat.engine.joinGroup(data.id, data.way);
  },
  taps: {
    ...groupTaps,
    ...composerTaps,
    ...lineTaps,
    'click #groups_settings_button': ({ chat, data }) => chat.emit('get_group_settings', data.id, true),
    'click #groups_edit_button': ({ chat, data }) => chat.emit('get_group_edit', data.id),
  },
  hears: {
    groups_history: enter,
    chat_message: ({ chat, data }, message) => data.answer && addLine(chat, message),
    group_settings: ({ chat, data }, members, id, _rights, blocked) =>
      chat.show('group_settings', { id, name: data.answer!.name, members, blocked }),
    group_edit: ({ chat }, id, _owner, is_public, name) => chat.show('group_edit', { id, is_public, name }),
    server_response: leave,
    group_join_error: leave,
    group_list_dd: leave,
  },
};

function enter(page: ChatPage<OpenGroup>, ...news: ReceiverEvents['groups_history']): void {
  const { chat, data } = page;
  const [messages, extra, name, id, active, is_owner, is_officer] = news;
  // After a broken connection the player is still there, and may be writing.
  if (!data.answer) {
    chat.show('group', { id, answer: { name, active, is_owner, is_officer } });
    chat.emit('get_groups_list', 'dropdown');
  }
  fillLines(chat, messages, extra);
}

/** Whom the group doesn't let in, or no longer keeps, is back where they came from. */
function leave(page: ChatPage<OpenGroup>): void {
  if (page.chat.engine.getRoom() !== 'groups') showLastList(page);
}
