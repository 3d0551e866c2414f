import type { ReceiverEvents } from '../../../app/chat/events';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId, removeById } from '../../../ui/dom';
import { closeOnBack } from '../../../ui/layers';
import { drawFirst, html, type Markup } from '../../../ui/markup';
import { toast } from '../../../ui/toast';

import type { ChatView } from '../chat_view';
import { redrawHeader } from '../groups/header';

/** Puts a notice or a question in the middle of the chat, which waits until the player has answered. */
export function openChatModal(modal: Markup): void {
  if (byId('chat_modal_shadow')) return;
  drawFirst('chat_modal_wrapper', modal);
  closeOnBack(byId('chat_modal_shadow'), closeChatModal);
}

export const showChatModal = (msg: string): void =>
  openChatModal(html('chat_modal_template', QorLanguage.extend('chat', { msg })));

/** Whoever has closed the chat meanwhile hears it where they are. */
function tell(how: 'success' | 'failure', text: string): void {
  if (byId('chat_modal_wrapper')) showChatModal(text);
  else toast[how](text);
}

export function closeChatModal(): void {
  removeById('chat_modal_shadow');
}

const markOffline = (offline: boolean) => () =>
  byId('chat_modal_wrapper')?.classList.toggle('chat-offline', offline);

/** What the chat server tells players wherever in the chat they are. */
export const news: { [E in keyof ReceiverEvents]?: (chat: ChatView, ...values: ReceiverEvents[E]) => void } =
  {
    connection_lost: markOffline(true),
    connection_up: markOffline(false),
    server_response(_chat, _kind, _code, said) {
      const text = String(said);
      const words = text.replace('Please', '').trim();
      // A refusal asks for something else.
      tell(text.includes('Please') ? 'failure' : 'success', words.charAt(0).toUpperCase() + words.slice(1));
    },
    removed_from_group: (_chat, name) => tell('failure', `${QorLanguage.fetch('chat.removed_from')} ${name}`),
    group_list_dd(chat, groups) {
      chat.groups.mine = groups ?? [];
      redrawHeader(chat);
    },
    notifications_list(chat, invitations) {
      chat.groups.invitations = invitations ?? [];
      redrawHeader(chat);
    },
    group_join_error: () => toast.failure(QorLanguage.fetch('chat.too_many_groups')),
    group_invite_response: (_chat, text) => toast[text === 'Invite sent.' ? 'success' : 'failure'](text),
    group_settings_user_response_mobile(_chat, success, message) {
      if (success === true) toast.success(message);
      if (success === false) toast.failure(message);
    },
  };
