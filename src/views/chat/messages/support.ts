import { playerField } from '../../../app/loaded_player';
import type { AnswerTo } from '../../../contract';
import type { SupportConversation, SupportLetters } from '../../../contract/chat';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { html, type Markup } from '../../../ui/markup';
import { rows } from '../../../ui/rows';
import type { ChatView } from '../chat_view';
import { supportLetter } from './support_letter';

/** Keeps what an answer knows of the conversations. */
export function keepSupport({ mailbox }: ChatView, { msgs }: SupportLetters): SupportConversation[] {
  const conversations = listOf(msgs).map(({ data }) => data);
  for (const conversation of conversations) mailbox.support[conversation._id] = conversation;
  return conversations;
}

/** The player's conversations with the support team, each by its last message. */
export function fillSupport(chat: ChatView, answer: AnswerTo<'get_admin_messages'>): void {
  chat.mailbox.staff = answer.admin_data?.name ?? '';
  const draw = supportDrawer(chat);
  rows('message_content', keepSupport(chat, answer), (conversation) => draw(conversation));
}

/** Draws a message by its place in the conversation; without one, the row that stands for all of it. */
export function supportDrawer({ mailbox: { staff } }: ChatView) {
  const me = playerField('u_id');
  return (conversation: SupportConversation, at?: number): Markup =>
    html(
      'support_msg_template',
      QorLanguage.extend('message_view', supportLetter(conversation, { me, staff, at })),
    );
}
