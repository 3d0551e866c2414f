import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { playerField } from '../../../app/loaded_player';
import type { Conversation, LetterKind } from '../../../contract/chat';
import { framework } from '../../../plugins/framework';
import { path } from '../../../ui/path';
import { followTalk } from '../lines/lines';
import { backTo, type ChatMode, type ChatPage } from '../mode';
import { fillLetters } from './letters';
import { messagesPage, messageTaps } from './page';

/** What two players write to each other. */
export interface Talk {
  /** The other player. */
  id: string | number;
  name?: string;
  /** Opened by another screen, not from the list of messages. */
  composed?: boolean;
  /** Where a way back leads to, if the chat was open before. */
  back?: 'list' | 'room';
  /** Until it's there, nobody can write. */
  answer?: Conversation;
}

/** What both kinds of talk have in common. */
export const talk = (name: 'private_talk' | 'public_talk', kind: LetterKind): ChatMode<Talk> => ({
  title: ({ name, answer }) => answer?.name ?? name ?? '',
  corner: ({ back }) =>
    back &&
    backTo('message_back_button', ({ chat }) => {
      if (back === 'list') chat.show('messages', { tab: 'clan' });
      else chat.render();
    }),
  draw: () => messagesPage(kind === 'public' ? 'public' : 'clan'),
  drawn(page) {
    const { answer } = page.data;
    if (!answer) {
      load(page, name, kind);
      return;
    }
    setAnalyticsScreen('message_view_history');
    fillLetters(kind, answer, true);
    followTalk('message_view_content');
  },
  taps: messageTaps,
});

async function load(
  page: ChatPage<Talk>,
  name: 'private_talk' | 'public_talk',
  kind: LetterKind,
): Promise<void> {
  const { chat, data } = page;
  const { composed } = data;
  const request = path(
    'get_message_conversation',
    data.id,
    kind,
    ...(composed && kind === 'public' ? [1] : []),
  );
  const req_id = composed ? `render${kind === 'public' ? 'Public' : 'Private'}Composer` : 'replyToMessage';
  const reply = await framework.ask(request, { req_id: `MessageView.${req_id}`, waits: true });
  if (reply.state === 'answered' && page.open) chat.show(name, { ...data, answer: reply.answer });
}

/** How the player appears in their own messages. */
export function sender({ fbsrc }: Conversation) {
  const field = (name: 'u_id' | 'name' | 'src') => String(playerField(name) || '');
  return {
    fu_id: field('u_id'),
    fbsrc: fbsrc || field('src'),
    user: { profile: { name: field('name') } },
  };
}
