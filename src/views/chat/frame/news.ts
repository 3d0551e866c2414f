import type { ReceiverEvents } from '../../../app/chat/events';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId, removeById } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';
import { toast } from '../../../ui/toast';

/** Says something in the middle of the chat, which waits until the player has read it. */
export function showChatModal(msg: string): void {
  if (byId('chat_modal_shadow')) return;
  drawFirst('chat_modal_wrapper', html('chat_modal_template', QorLanguage.extend('chat', { msg })));
}

export const closeChatModal = (): void => removeById('chat_modal_shadow');

const markOffline = (offline: boolean) => () =>
  byId('chat_modal_wrapper')?.classList.toggle('chat-offline', offline);

/** What the chat server tells players wherever in the chat they are. */
export const news: { [E in keyof ReceiverEvents]?: (...values: ReceiverEvents[E]) => void } = {
  connection_lost: markOffline(true),
  connection_up: markOffline(false),
  server_response: (_kind, _code, text) => showChatModal(String(text).replace('Please', '').trim()),
  removed_from_group: (name) => showChatModal(`${QorLanguage.fetch('chat.removed_from')} ${name}`),
  group_join_error: () => toast.failure(QorLanguage.fetch('chat.too_many_groups')),
  group_invite_response: (text) => toast[text === 'Invite sent.' ? 'success' : 'failure'](text),
  group_settings_user_response_mobile(success, message) {
    if (success === true) toast.success(message);
    if (success === false) toast.failure(message);
  },
};
