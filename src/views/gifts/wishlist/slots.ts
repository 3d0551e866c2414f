import type { Wish } from '../../../contract/gifts';

/** As many slots as the wishlist has, in the server's order. */
export const wishSlots = (wishlist: Wish[], size: number, empty_name: string) =>
  Array.from({ length: size }, (_, idx) => {
    const wish = wishlist[idx];
    const gift = wish ?? { id: '', src: '', name: empty_name, atk: '--', def: '--' };
    return { ...gift, idx, display_idx: idx + 1, empty: !wish };
  });
