import { playerField } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { hide } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { rows } from '../../../ui/rows';
import { followTalk } from '../lines/lines';
import type { ChatMode, ChatPage } from '../mode';
import { leaveMessages, messagesPage, messageTaps } from './page';
import { replyField, replyTaps } from './reply';
import { deliver } from './send';
import { keepSupport, supportDrawer } from './support';
import { stateText } from './support_letter';

interface Question {
  /** Of the conversation. */
  id: string;
}

const addressee = ({ id }: Question): string => `support:${id}`;

/** A conversation with the support team. The player has the word once for each answer. */
export const support_talk: ChatMode<Question> = {
  title: 'message_view.title',
  corner: leaveMessages,
  draw({ chat, data }) {
    const { state } = chat.mailbox.support[data.id]!;
    const bar = { state, state_string: stateText(state) };
    return messagesPage('admin', html('message_supportpm_status_bar_template', bar));
  },
  footer: ({ chat, data }) => chat.mailbox.support[data.id]!.state === 2 && replyField(),
  addressee,
  drawn({ chat, data }) {
    const conversation = chat.mailbox.support[data.id]!;
    const draw = supportDrawer(chat);
    rows('message_content', conversation.messages, (_message, at) => draw(conversation, at));
    rows(
      'message_content',
      [''],
      () => html('message_supportpm_warning_template', QorLanguage.extend('message_view')),
      {
        append: true,
      },
    );
    followTalk('message_view_content');
  },
  taps: { ...messageTaps, ...replyTaps(send) },
};

function send(page: ChatPage<Question>, message: string): void {
  const { chat, data } = page;
  deliver({
    path: 'send_supportpm_message',
    req_id: 'MessageView.sendSupportMessage',
    data: {
      message,
      conv_id: data.id,
      user_id: playerField('u_id'),
      ts: Math.round(framework.serverNow() / 1000),
    },
    arrived(answer) {
      keepSupport(chat, answer);
      hide('support_pm_icon');
      if (page.open) chat.show('support_talk', data);
    },
    returned: () => chat.giveBack(message, addressee(data)),
  });
}
