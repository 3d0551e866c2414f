import { framework } from '../../../plugins/framework';
import { isRecord } from '../../../plugins/record';
import { QUIETLY } from '../../../ui/action';
import { html } from '../../../ui/markup';
import type { ChatColors } from '../chat_view';
import type { ChatMode } from '../mode';

interface ChatAnswer {
  /** Where the player was last. */
  room?: string;
  group_id?: string | number;
  chat_owned_colors?: ChatColors['owned_chat_colors'];
  chat_color_equipped?: ChatColors['chat_color_equipped'];
  mobile_shop_data?: ChatColors['store_details'];
}

/** The frame answers the tap at once; the room follows. Without an answer the chat does with what it knows. */
export const opening: ChatMode<undefined> = {
  title: 'header.chat',
  draw: () => html('chat_opening_template'),
  async drawn(page) {
    const reply = await framework.ask<ChatAnswer>('do_load_mobile_chat/', {
      req_id: 'ChatView.launch',
      ...QUIETLY,
    });
    if (!page.open) return;
    const answer: ChatAnswer = reply.state === 'answered' && isRecord(reply.answer) ? reply.answer : {};
    page.chat.render(answer.room, answer.room === 'groups' && answer.group_id, {
      owned_chat_colors: answer.chat_owned_colors,
      chat_color_equipped: answer.chat_color_equipped,
      store_details: answer.mobile_shop_data,
    });
  },
};
