/*
 * Gathers the gift views in two tables: the classes under their own names, and the ids that
 * findView takes in the gift code, each with the name of its class.
 */
import { GiftsView } from './gifts_view';
import { FriendInviterActiveView } from './picker/friend_inviter_active_view';
import { FriendInviterView } from './picker/friend_inviter_view';
import { ShareGiftSortFilterView } from './picker/share_gift_sort_filter_view';
import { GiftsReceivedView } from './received/gifts_received_view';
import { GiftsShareView } from './share/gifts_share_view';
import { GiftsWishlistView } from './wishlist/gifts_wishlist_view';

export const giftClasses = {
  FriendInviterActiveView,
  FriendInviterView,
  GiftsReceivedView,
  GiftsShareView,
  GiftsView,
  GiftsWishlistView,
  ShareGiftSortFilterView,
};
/**
 * Every value has to be a key of giftClasses, so a new view needs an entry in both. The id
 * share_gift_sort_filter goes without the ending _view, and the lookup spells it the same way.
 */
export const giftViews = {
  friend_inviter_active_view: 'FriendInviterActiveView',
  friend_inviter_view: 'FriendInviterView',
  gifts_received_view: 'GiftsReceivedView',
  gifts_share_view: 'GiftsShareView',
  gifts_view: 'GiftsView',
  gifts_wishlist_view: 'GiftsWishlistView',
  share_gift_sort_filter: 'ShareGiftSortFilterView',
} as const;
