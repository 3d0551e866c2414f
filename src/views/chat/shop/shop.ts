import { playerField } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { told } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { askOnce } from '../../../ui/action';
import { htmlWith, plainText } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { showRefusal, showResult } from '../../../ui/result_panel';
import { rows } from '../../../ui/rows';
import { ownCredits, showShortage } from '../../../ui/shortage';
import type { ChatView } from '../chat_view';
import { backTo, type ChatMode, type ChatPage } from '../mode';
import { colorRows } from './colors';

const part = htmlWith('chat');

const PURCHASE = 'chat_color_purchase';

export function openShop(chat: ChatView): void {
  if (framework.config('chat_shop_enabled') === false) chat.render('world');
  else chat.show('shop', undefined);
}

/** Colours for the player's name. The server says each time which of them are still to be had. */
export const shop: ChatMode<void> = {
  title: 'chat.shop_title',
  corner: backTo('groups_back_button', ({ chat }) => chat.render()),
  draw: () => part('shop_container_template'),
  drawn(page) {
    page.chat.emit('shop');
    load(page);
  },
  taps: { 'click .color-buy': buy, 'click .color-equip': equip },
};

/** Nothing can be bought meanwhile. */
async function load(page: ChatPage): Promise<void> {
  const answer = await page.chat.load({ req_id: 'ChatView.showShop', suppress_load_fn: true, waits: true });
  if (answer && page.open) fill(page);
}

function fill({ chat }: ChatPage): void {
  const name = playerField('name');
  const colors = colorRows(chat.chat_shop_details ?? {}, chat.chat_colors_owned, chat.chat_color_equipped);
  rows('chat_colors', colors, (color) => part('chat_color_template', { name, ...told(color) }));
}

async function equip(page: ChatPage, button: HTMLElement): Promise<void> {
  const { chat } = page;
  const reply = await askOnce(button, path('do_equip_chat_color', button.dataset.id!), {
    req_id: 'ChatView.equipColor',
    suppress_load_fn: true,
    waits: true,
  });
  const color = reply.state === 'answered' && reply.answer.equipped_color;
  if (!color) return;
  chat.chat_color_equipped = color;
  showChange(page);
}

/** One purchase at a time: the next tap counts once the server has answered. */
async function buy(page: ChatPage, button: HTMLElement): Promise<void> {
  const { id = '', cost } = button.dataset;
  const kinds = framework.config<string[]>('chat_shop_purchase_types') || [];
  if (!kinds.includes(PURCHASE)) return;
  const reply = await askOnce(button, path('do_purchase_chat_store_color', PURCHASE, id), {
    req_id: 'ChatView.buyColor',
    suppress_load_fn: true,
  });
  if (reply.state !== 'answered') return;
  const { updated_color_array, error_message, chat_shop_closed } = reply.answer;
  if (updated_color_array) {
    page.chat.chat_colors_owned = updated_color_array;
    showChange(page);
    return;
  }
  // It may have been bought elsewhere.
  load(page);
  if (error_message) refuse(error_message, Number(cost));
  else if (chat_shop_closed)
    showResult({ title: QorLanguage.fetch('chat.shop_closed_title'), no_more_details: true });
}

function refuse(reason: string, cost: number): void {
  const missing = cost - ownCredits();
  if (missing > 0) showShortage('credit', missing);
  else showRefusal(plainText(reason));
}

/** The chat server learns of it too, or the others would go on seeing the old colour. */
function showChange(page: ChatPage): void {
  page.chat.engine.updateHandshake();
  if (page.open) fill(page);
}
