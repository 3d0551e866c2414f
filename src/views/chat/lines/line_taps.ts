import { followLink, gameLinks, type LinkHost } from '../../../app/game_links/follow_link';
import { framework } from '../../../plugins/framework';
import { openPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import type { ChatView } from '../chat_view';
import type { ChatPage, ModeTaps } from '../mode';

/** The chat server tells the group of a new member, and the player of a code that is worth nothing any more. */
async function joinByCode(chat: ChatView, code: string): Promise<void> {
  const reply = await framework.ask(path('do_join_group_chat_via_code', code), {
    req_id: 'ChatView.joinChatGroupViaUrl',
    ignore_lock: true,
    suppress_load_fn: true,
  });
  if (reply.state !== 'answered') return;
  const joined = reply.answer.join_response;
  if (joined?.txn_result) {
    chat.engine.send('joining_group_msg');
    chat.render('groups', joined.g_id);
  } else {
    chat.engine.send('expired_group_invite_url');
  }
}

const hostOf = ({ chat }: ChatPage): LinkHost => ({
  room: chat.current_room,
  joinGroup: (code) => joinByCode(chat, code),
  leave: () => chat.close(),
});

/** What lines of rooms and groups have in common. */
export const lineTaps: ModeTaps = {
  [`click ${gameLinks}`](page, link) {
    // The world is too big to meet everybody in it.
    const stranger = link.matches('.bb-profile-link') && page.chat.engine.getRoom() === 'world';
    if (!stranger) followLink(link, hostOf(page));
    return false;
  },
  'click .bb-message-more'(_page, button) {
    const { uid: fu_id, msg } = button.dataset;
    const name = button.closest('.line')!.querySelector('.line-name')!.textContent;
    openPanel('chat_panel_view', { fu_id, msg, name });
  },
};
