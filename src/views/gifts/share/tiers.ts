import type { Tiers } from '../../../contract/gifts';
import { listOf } from '../../../plugins/given';
import { trueLike } from '../../../ui/outcome';

/** The wishes of whoever gets the gift stand above all others. */
export function giftTiers({ tiers, show_wishlist, wishlist }: Tiers, wishes: string) {
  const shown = listOf(tiers).map((tier) => ({ ...tier, gifts: listOf(tier.gifts) }));
  if (!trueLike(show_wishlist)) return shown;
  const gifts = listOf(wishlist).map(({ src, atk, ...gift }) => ({ ...gift, img: src, att: atk }));
  return [{ id: 'wishlist', title: wishes, first: true, gifts }, ...shown];
}
