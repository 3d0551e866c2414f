import { QorLanguage } from '../../../plugins/qor_language';
import { findView } from '../../../ui/registered';
import type { ChatPage } from '../mode';

/** The drop-down with the rooms. */
export function openRoomList({ chat, data }: ChatPage<{ room: string }>): void {
  findView('chat_room_filter', {
    filter_item_list: [
      { key: 'world', name: QorLanguage.fetch('chat.world') },
      { key: 'faction', name: QorLanguage.fetch('chat.faction') },
      { key: 'job', name: QorLanguage.fetch('chat.quests') },
    ].map((item) => (item.key === data.room ? { ...item, default: true } : item)),
    // The lounge is entered by other doors.
    header_title: data.room === 'lounge' ? QorLanguage.fetch('chat.lounge') : undefined,
    view_name: 'chat_room',
    filter_div: 'chat_dd_wrapper',
    target_div: 'chat_modal_wrapper',
    horiz_padding: 10,
    arrow_offset: 120,
    disable_sort: true,
    callback: (room: string) => chat.setRoomByKey(room),
  }).render();
}

export const closeRoomList = (): void => findView('chat_room_filter').destroy_view();
