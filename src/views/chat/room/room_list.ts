import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { FilterView } from '../../shell/filters/filter_view';
import type { ChatPage } from '../mode';

let list: FilterView | undefined;

/** The drop-down with the rooms. It's one of its own: the page below the chat may hold the shared one. */
export function openRoomList({ chat, data }: ChatPage<{ room: string }>): void {
  list = framework.newView('FilterView', {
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
  });
  list.render();
}

export function closeRoomList(): void {
  list?.destroy_view();
  list?.clean();
  list = undefined;
}
