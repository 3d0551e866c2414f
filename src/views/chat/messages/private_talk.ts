import { formatTime } from '../../../app/controller/format';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { redrawRow } from '../../../ui/rows';
import type { ChatMode, ChatPage } from '../mode';
import { addLetter, drawerOf } from './letters';
import { replyField, replyTaps } from './reply';
import { deliver } from './send';
import { sender, type Talk, talk } from './talk';

const addressee = ({ id }: Talk): string => `message:${id}`;

const common = talk('private_talk', 'squad');

/** Players of a squad write to each other what they like. */
export const private_talk: ChatMode<Talk> = {
  ...common,
  footer: ({ data }) => Boolean(data.answer) && replyField(),
  addressee,
  taps: { ...common.taps, ...replyTaps(send) },
};

function send({ chat, data }: ChatPage<Talk>, message: string): void {
  const answer = data.answer!;
  const now = Math.round(framework.serverNow() / 1000);
  const line = addLetter('squad', { ...sender(answer), msg: message, ts: formatTime(now) });
  deliver({
    path: 'send_message',
    req_id: 'MessageView.sendMessage',
    data: { old_ts: answer.raw_ts, message, msg_type: 'squad', to_user_id: answer.fu_id },
    arrived({ msgs }) {
      const [letter] = listOf(msgs);
      // From now on it can be deleted.
      if (letter && line?.isConnected) redrawRow(line, drawerOf('squad', true)(letter));
    },
    returned() {
      line?.classList.add('letter-returned');
      chat.giveBack(message, addressee(data));
    },
  });
}
