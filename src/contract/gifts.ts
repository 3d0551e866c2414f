import type { Badges } from './common';
import type { Count, Flag, List, MarkupText, Moment, PlainText, Result, Txn } from './values';

/** Something that can be given away. */
export interface Gift {
  id: Count;
  img: string;
  name: PlainText;
  /** Attack and defense. */
  att: Count;
  def: Count;
  /** Not for players of this level yet. */
  locked?: boolean;
}

/** What somebody would like to get. */
export interface Wish {
  id: Count;
  src: string;
  name: PlainText;
  atk: Count;
  def: Count;
  locked?: boolean;
}

export interface Tier {
  id: string;
  title: PlainText;
  /** Open at first. */
  first?: boolean;
  gifts: List<Gift>;
}

export interface Tiers {
  tier_count?: Count;
  /** Those of each tier. */
  gifts?: Gift[][];
  tiers?: List<Tier>;
  /** Of whoever shall get the gift. */
  show_wishlist?: Flag;
  wishlist?: List<Wish>;
}

export interface ReceivedGift {
  id: Count;
  sender_id: Count;
  /** What is accepted or ignored. */
  inventory_id: Count;
  /** The sender's. */
  name: PlainText;
  user_image?: string;
  item_image?: string;
  item_name: PlainText;
  accepted?: boolean;
  /** The sender can get one back. */
  can_gift?: boolean;
  added_timestamp: Moment;
}

/** A gift that went back to somebody, or why it didn't. */
export interface SentGift {
  user_id?: Count;
  user_img?: string;
  /** The receiver's name. */
  alias?: PlainText;
  gift_img?: string;
  gift_name?: PlainText;
  msg?: MarkupText;
  error?: boolean | PlainText;
}

type GiftOf = [sender: Count, gift: Count];

export interface GiftsActions {
  get_gifts: { answer: { gifts?: List<ReceivedGift>; pending_gifts?: Count } };
  view_gift_send: { form: { tiered_array: 'true'; target_uid?: Count }; answer: Tiers };
  get_wishlist: { answer: { wishlist?: List<Wish> } };
  /** Slots count from 0. */
  swap_wishlist_item: { segments: [gift: Count, slot: number]; answer: Partial<Txn> };
  send_single_gift: { segments: [gift: Count, to: Count]; answer: Txn | { response: Txn } };
  send_multi_gifts: { segments: [gift: Count]; form: { target_ids: Count[] }; answer: Txn };
  do_accept_gift: { segments: GiftOf; answer: { response?: Result<{ can_gift?: boolean }> } & Badges };
  do_ignore_gift: { segments: GiftOf; answer: { response?: Txn & { can_gift?: undefined } } & Badges };
  do_accept_gift_all: { answer: { response?: Txn } & Badges };
  /** The server picks the gift. */
  do_send_dynamic_gift: {
    segments: [to: Count];
    /** After a refusal `can_gift` says that it may be tried again. */
    answer: Txn & { can_gift?: boolean };
  };
  /** One to each who has sent something lately, by their ids or in a list. */
  send_all_gifts: { answer: { gifts?: List<SentGift> } };
}
