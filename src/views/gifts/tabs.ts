import type { AskOptions } from '../../framework/types';

interface Tab {
  /** The key of its view, which is its navigation context too. */
  view: 'gifts_received_view' | 'gifts_share_view' | 'gifts_wishlist_view';
  load: string;
  options: AskOptions;
}

export const tabs = {
  received: {
    view: 'gifts_received_view',
    load: 'get_gifts/',
    options: { req_id: 'GiftsView.showReceived' },
  },
  share: {
    view: 'gifts_share_view',
    load: 'view_gift_send/',
    options: { req_id: 'GiftsView.giftSelector', data: { tiered_array: 'true' } },
  },
  wishlist: {
    view: 'gifts_wishlist_view',
    load: 'get_wishlist/',
    options: { req_id: 'GiftsView.editWishList' },
  },
} as const satisfies Record<string, Tab>;

export type TabName = keyof typeof tabs;

export const isTab = (name: unknown): name is TabName =>
  typeof name === 'string' && Object.hasOwn(tabs, name);
