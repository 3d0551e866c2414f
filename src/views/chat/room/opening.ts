import { framework } from '../../../plugins/framework';
import { QUIETLY } from '../../../ui/action';
import { html } from '../../../ui/markup';
import type { ChatMode } from '../mode';

/** The frame answers the tap at once; the room follows. Without an answer the chat does with what it knows. */
export const opening: ChatMode<undefined> = {
  title: 'header.chat',
  draw: () => html('chat_opening_template'),
  async drawn(page) {
    const reply = await framework.ask('do_load_mobile_chat/', {
      req_id: 'ChatView.launch',
      ...QUIETLY,
    });
    if (!page.open) return;
    if (reply.state !== 'answered') {
      page.chat.render();
      return;
    }
    const { room, group_id, chat_owned_colors, chat_color_equipped, mobile_shop_data } = reply.answer;
    page.chat.render(room, room === 'groups' && group_id, {
      owned_chat_colors: chat_owned_colors,
      chat_color_equipped,
      store_details: mobile_shop_data,
    });
  },
};
