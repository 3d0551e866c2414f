import { QUIETLY } from '../../../ui/action';
import { html } from '../../../ui/markup';
import type { ChatMode } from '../mode';

/** The frame answers the tap at once; the room follows. Without an answer the chat does with what it knows. */
export const opening: ChatMode<undefined> = {
  title: 'header.chat',
  draw: () => html('chat_opening_template'),
  async drawn(page) {
    const { room, group_id } = (await page.chat.load({ req_id: 'FooterView.launchChat', ...QUIETLY })) ?? {};
    if (page.open) page.chat.render(room, room === 'groups' && group_id);
  },
};
