import { QorLanguage } from '../../../plugins/qor_language';
import { html } from '../../../ui/markup';
import type { ChatMode } from '../mode';
import { backToList, groupsPage, groupTaps } from './header';

/** Groups that have asked the player to come. */
export const group_invitations: ChatMode<void> = {
  title: 'chat.groups',
  corner: backToList,
  draw({ chat }) {
    const notifs = chat.groups.invitations;
    const variables = QorLanguage.extend('chat', { notifs, empty: notifs.length === 0 });
    return groupsPage(chat, 'invitations', html('groups_notifs_template', variables));
  },
  taps: {
    ...groupTaps,
    'click .group-accept': ({ chat }, { dataset }) =>
      chat.show('group', { id: dataset.id!, way: 'group_accept_invite' }),
    'click .group-ignore': ({ chat }, { dataset }) => chat.emit('group_decline_invite', dataset.id!, null),
  },
  hears: { notifications_list: ({ chat }) => chat.show('group_invitations', undefined) },
};
