import type { Tier, Tiers } from '../../../contract/gifts';

/** The wishes of whoever gets the gift stand above all others. */
export function giftTiers({ tiers = [], show_wishlist, wishlist = [] }: Tiers, wishes: string): Tier[] {
  if (show_wishlist !== true) return tiers;
  const gifts = wishlist.map(({ src, atk, ...gift }) => ({ ...gift, img: src, att: atk }));
  return [{ id: 'wishlist', title: wishes, first: true, gifts }, ...tiers];
}
