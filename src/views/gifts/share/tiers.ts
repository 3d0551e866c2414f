/** Something that can be given away. */
export interface Gift {
  id: string | number;
  img: string;
  name: string;
  att: number | string;
  def: number | string;
  locked?: boolean;
}

/** A wish of the player that the gifts are for. */
interface WishedGift {
  id: string | number;
  src: string;
  name: string;
  atk: number | string;
  def: number | string;
  locked?: boolean;
}

interface Tier {
  id: string;
  title: string;
  /** Open at first. */
  first?: boolean;
  gifts: Gift[];
}

export interface TiersAnswer {
  tiers?: Tier[];
  show_wishlist?: boolean;
  wishlist?: WishedGift[];
  /** What a gift to many came to. */
  from_send_msg?: string;
}

/** The wishes of whoever gets the gift stand above all others. */
export function giftTiers({ tiers = [], show_wishlist, wishlist = [] }: TiersAnswer, wishes: string): Tier[] {
  if (show_wishlist !== true) return tiers;
  const gifts = wishlist.map(({ src, atk, ...gift }) => ({ ...gift, img: src, att: atk }));
  return [{ id: 'wishlist', title: wishes, first: true, gifts }, ...tiers];
}
