import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { focusOnSelect } from '../../../app/controller/buttons';
import { formatTime } from '../../../app/controller/format';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { setText } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import type { ChatMode, ChatPage } from '../mode';
import { cannedTable, cannedText } from './canned';
import { keepWaiting } from './kept';
import { addLetter } from './letters';
import { deliver } from './send';
import { sender, type Talk, talk } from './talk';

const MOST = 3;

const common = talk('public_talk', 'public');

/** Strangers choose from words that offend nobody. */
export const public_talk: ChatMode<Talk> = {
  ...common,
  footer({ chat, data: { answer } }) {
    if (!answer) return false;
    if (answer.responses) chat.mailbox.canned = cannedTable(answer.responses);
    chat.mailbox.chosen = [];
    const groups = chat.mailbox.canned;
    return html('public_message_reply_template', QorLanguage.extend('message_view', { groups, most: MOST }));
  },
  taps: {
    ...common.taps,
    'click #public_message_response_selector': (_page, select) => focusOnSelect(select),
    'change #public_message_response_selector': choose,
    'click #bb_reset_public_message': (page) => showChosen(page, []),
    'submit #chatFooter': send,
  },
};

function choose(page: ChatPage<Talk>, select: HTMLElement): void {
  const list = select as HTMLSelectElement;
  const { chosen } = page.chat.mailbox;
  if (chosen.length < MOST && !chosen.includes(list.value)) showChosen(page, [...chosen, list.value]);
  list.selectedIndex = 0;
}

function showChosen({ chat: { mailbox } }: ChatPage, chosen: string[]): void {
  mailbox.chosen = chosen;
  const lines = chosen.map((idx) => ({ text: cannedText(mailbox.canned, idx) }));
  draw('public_message_responses', html('public_message_response_template', { lines }));
  setText('public_message_count', chosen.length);
}

function send(page: ChatPage<Talk>): void {
  const { mailbox } = page.chat;
  const { chosen } = mailbox;
  const answer = page.data.answer!;
  setAnalyticsScreen('message_view_public');
  if (chosen.length === 0) return;
  const message = chosen.join(':');
  const raw_ts = Math.round(framework.serverNow() / 1000);
  showChosen(page, []);
  deliver({
    path: 'send_message',
    req_id: 'MessageView.sendPublicMessage',
    data: { old_ts: answer.raw_ts, message, msg_type: 'public', to_user_id: answer.fu_id },
    arrived({ msgs }) {
      const [letter] = listOf(msgs);
      const { fu_id, fbsrc } = sender(answer);
      const name = `${answer.name} (${QorLanguage.fetch('message_view.awaiting_reply')})`;
      keepWaiting({
        tu_id: answer.fu_id,
        fu_id,
        fbsrc,
        raw_ts,
        ts: formatTime(raw_ts),
        public: true,
        user: { profile: { name } },
        msg: message,
      });
      if (page.open && letter) addLetter('public', letter);
    },
    returned() {
      if (page.open && mailbox.chosen.length === 0) showChosen(page, chosen);
    },
  });
}
