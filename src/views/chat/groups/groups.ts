import type { Group } from '../../../contract/chat_server';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { draw, html } from '../../../ui/markup';
import { backTo, type ChatMode, type ChatPage } from '../mode';
import { rememberRoom } from '../room/remember_room';
import { type GroupList, groupsPage, groupTaps } from './header';

const A_PAGE = 10;

/** The public groups, page by page, or those of the player. */
export const groups: ChatMode<GroupList> = {
  title: 'chat.groups',
  corner: backTo('groups_back_button', ({ chat }) => chat.render('world')),
  draw: ({ chat, data }) => groupsPage(chat, data.of, html('groups_loading_template')),
  drawn(page) {
    const { chat, data } = page;
    if (chat.current_room !== 'groups') rememberRoom('groups');
    chat.current_room = 'groups';
    Object.assign(chat.groups, { list: data, listed: undefined, open: undefined });
    chat.engine.qSetup(framework, chat);
    ask(page);
  },
  taps: {
    ...groupTaps,
    'click .group-open': ({ chat }, { dataset }) => chat.show('group', { id: dataset.id! }),
    'click .group-join': ({ chat }, { dataset }) =>
      chat.show('group', { id: dataset.id!, way: 'group_join' }),
    'click .group-leave': ({ chat }, { dataset }) => {
      const group = chat.groups.mine.find(({ _id }) => String(_id) === dataset.id);
      if (group) chat.engine.leaveGroup(group._id);
    },
    'click #groups_previous': (page) => turn(page, -1),
    'click #groups_more': (page) => turn(page, 1),
  },
  hears: {
    group_list: fill,
    group_list_all: fill,
    // Which of them are the player's may come later than the list.
    group_list_dd: (page) => page.chat.groups.listed && fill(page, page.chat.groups.listed),
    // Whatever was done to a group has its answer here.
    server_response: ask,
    // What was asked for without a connection is lost.
    connection_up: ask,
  },
};

const turn = ({ chat, data }: ChatPage<GroupList>, by: number): void =>
  chat.show('groups', { of: 'all', page: data.page + by });

function ask({ chat, data }: ChatPage<GroupList>): void {
  chat.emit('get_group_notifications');
  chat.emit('get_groups_list', 'dropdown');
  if (data.of === 'my') chat.emit('get_groups_list', '');
  else chat.emit('get_all_groups_list', data.page);
}

function fill({ chat, data }: ChatPage<GroupList>, list: Group[]): void {
  chat.groups.listed = list;
  const mine = new Set(chat.groups.mine.map(({ _id }) => _id));
  const whole = data.of === 'my';
  const first = whole || data.page === 1;
  const groups = list.map((group) => ({ ...group, joined: mine.has(group._id) }));
  const page = {
    groups,
    first_page: first,
    last_page: whole || list.length < A_PAGE,
    empty: first && !list.length,
  };
  draw('groups_content', html('groups_list_template', QorLanguage.extend('chat', page)));
}
