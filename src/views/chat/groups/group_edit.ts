import type { Group } from '../../../contract/chat_server';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId, typed } from '../../../ui/dom';
import { html, textOf } from '../../../ui/markup';
import { toast } from '../../../ui/toast';
import { closeChatModal, openChatModal, showChatModal } from '../frame/news';
import { backTo, type ChatMode, type ChatPage } from '../mode';
import { isPublic, privacyTaps, privacyToggle } from './create_group';
import { backToGroup } from './group_settings';
import { groupsPage, groupTaps, leaveOnceOut } from './header';

interface GroupEdit {
  id: Group['_id'];
  name: string;
  is_public: number;
}

/** The name of a group, and who finds it. */
export const group_edit: ChatMode<GroupEdit> = {
  title: ({ name }) => name,
  corner: backTo('groups_back_button', backToGroup),
  draw({ chat, data: { id, name, is_public } }) {
    const variables = QorLanguage.extend('chat', {
      group_id: id,
      group_name: name,
      privacy: privacyToggle(is_public === 1),
    });
    return groupsPage(chat, id, html('groups_chat_edit_template', variables));
  },
  taps: {
    ...groupTaps,
    ...privacyTaps,
    'submit #group_edit_form': ({ chat, data }) =>
      chat.emit('group_settings_changed', data.id, typed('group_name_input'), Number(isPublic())),
    'click #group_delete': () =>
      openChatModal(html('delete_group_confirm_modal_template', QorLanguage.extend('chat'))),
    'click #group_delete_confirm': remove,
    'click #group_settings_back': backToGroup,
  },
  hears: {
    group_list_dd: leaveOnceOut,
    group_edit_response({ chat }, message, name, error) {
      if (error?.error === true) {
        toast.failure(message);
        return;
      }
      if (name) {
        chat.setTitle(name);
        const chosen = byId('groups_dropdown_select')?.querySelector('option:checked');
        if (chosen) chosen.textContent = textOf(name);
      }
      toast.success(message);
    },
  },
};

async function remove(page: ChatPage<GroupEdit>): Promise<void> {
  const { chat, data } = page;
  closeChatModal();
  const gone = await chat.emit('group_delete', data.id);
  if (!page.open) return;
  if (!gone) {
    toast.failure(QorLanguage.fetch('chat.no_connection'));
    return;
  }
  chat.show('groups', { of: 'all', page: 1 });
  showChatModal(QorLanguage.fetch('chat.group_deleted'));
}
