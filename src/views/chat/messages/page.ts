import { isCurrentContext } from '../../../app/controller/contexts';
import { followLink, gameLinks } from '../../../app/game_links/follow_link';
import { loadedPlayer, playerField } from '../../../app/loaded_player';
import type { SupportConversation } from '../../../contract/chat';
import { QorLanguage } from '../../../plugins/qor_language';
import { setText } from '../../../ui/dom';
import { html, type Markup } from '../../../ui/markup';
import { badgeText, integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { openPanel } from '../../../ui/panel';
import { backTo, type ChatPage, type ModeTaps } from '../mode';
import type { CannedGroup } from './canned';
import { invitationTaps } from './invitation';

/** The squad's messages are on the tab that is called "clan". */
export type Tab = 'clan' | 'public' | 'admin';

/** What is known of the player's messages. */
interface Mailbox {
  canned: CannedGroup[];
  /** Of those, what the next public message says. */
  chosen: string[];
  /** By their ids. */
  support: Record<string, SupportConversation>;
  /** Who writes for the support team. */
  staff: string;
}

export const emptyMailbox = (): Mailbox => ({ canned: [], chosen: [], support: {}, staff: '' });

function counts(): Record<Tab, number> {
  const waiting = (count: unknown) => Math.max(0, integer(count) ?? 0);
  const { squad_message_count, public_message_count } = playerField('notifications') || {};
  return {
    clan: waiting(squad_message_count),
    public: waiting(public_message_count),
    admin: waiting(playerField('admin_message_count')),
  };
}

/** The tabs, and below them a list or a conversation. */
export function messagesPage(tab: Tab, lead?: Markup): Markup {
  const player = loadedPlayer();
  const shown: Tab[] =
    player && trueLike(player.get('has_admin')) ? ['clan', 'public', 'admin'] : ['clan', 'public'];
  const waiting = counts();
  const tabs = shown.map((name) => ({
    name,
    label: QorLanguage.fetch(`message_view.${name}_tab`),
    count: badgeText(waiting[name]),
    selected: name === tab,
  }));
  return html('message_view_container_template', { tabs, lead });
}

/** An answer may have changed what waits. */
export function refreshCounts(): void {
  for (const [name, count] of Object.entries(counts())) setText(`${name}_msg_count`, badgeText(count));
}

/** Back to the talk, for those who came from there. */
export const leaveMessages = backTo('message_back_button', ({ chat }) => {
  if (isCurrentContext('chat_view')) chat.render();
  else chat.close();
});

const openTab =
  (tab: Tab) =>
  ({ chat }: ChatPage): void =>
    chat.show('messages', { tab });

/** What all pages of messages have in common. */
export const messageTaps: ModeTaps = {
  ...invitationTaps,
  'click #message_view_clan': openTab('clan'),
  'click #message_view_public': openTab('public'),
  'click #message_view_admin': openTab('admin'),
  [`click ${gameLinks}`](_page, link) {
    followLink(link, {});
    return false;
  },
  'click .message-more'(_page, button) {
    const { uid: fu_id, ts, type: msg_type, local } = button.dataset;
    const message = { fu_id, ts, msg_type, is_local: Boolean(local), row: button.closest('li') };
    openPanel('message_panel_view', message);
  },
};
