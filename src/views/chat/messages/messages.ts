import { logAnalyticsEvent, setAnalyticsScreen } from '../../../app/controller/analytics';
import { openScreen } from '../../../app/open_screen';
import type { ActionPath, AnswerTo } from '../../../contract';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import type { ChatMode, ChatPage } from '../mode';
import { cannedTable } from './canned';
import { withWaiting } from './kept';
import { fillLetters } from './letters';
import { leaveMessages, messagesPage, messageTaps, type Tab } from './page';
import { fillSupport } from './support';

/** Everything that others have written to the player, by who they are. */
export const messages: ChatMode<{ tab: Tab }> = {
  title: 'message_view.title',
  corner: leaveMessages,
  draw: ({ data }) => messagesPage(data.tab),
  drawn: (page) => lists[page.data.tab](page),
  taps: {
    ...messageTaps,
    'click .bb-message-reply'({ chat, data }, { dataset }) {
      logAnalyticsEvent('messages', { action: 'reply' });
      chat.show(data.tab === 'public' ? 'public_talk' : 'private_talk', { id: dataset.uid!, back: 'list' });
    },
    'click .bb-supportpm-reply': ({ chat }, { dataset }) => chat.show('support_talk', { id: dataset.conv! }),
    async 'click .bb_my_squad'({ chat }) {
      if (await openScreen('squad_view')) chat.close();
    },
    'click .bb_world_chat': ({ chat }) => chat.render('world'),
  },
};

const lists: Record<Tab, (page: ChatPage) => Promise<void>> = {
  async clan(page) {
    const answer = await ask(page, 'get_clan_messages/', 'fetchClanMessages');
    if (answer) fillLetters('squad', answer);
  },
  async public(page) {
    const answer = await ask(page, 'get_public_messages/', 'fetchPublicMessages');
    if (!answer) return;
    const canned = cannedTable(answer.responses);
    page.chat.mailbox.canned = canned;
    fillLetters('public', { ...answer, msgs: withWaiting(listOf(answer.msgs), canned) });
  },
  async admin(page) {
    const answer = await ask(page, 'get_admin_messages/', 'fetchAdminMessages');
    if (answer) fillSupport(page.chat, answer);
  },
};

/** The tab that was tapped last gets its list, as soon as there's nothing else to wait for. */
async function ask<Path extends ActionPath>(
  page: ChatPage<{ tab: Tab }>,
  path: Path,
  req_id: string,
): Promise<AnswerTo<Path> | undefined> {
  const { tab } = page.data;
  const kind = tab === 'clan' ? 'squad' : tab;
  setAnalyticsScreen(`message_view_${kind}`);
  const reply = await framework.ask(path, { req_id: `MessageView.${req_id}`, waits: true });
  return reply.state === 'answered' && page.open ? reply.answer : undefined;
}
