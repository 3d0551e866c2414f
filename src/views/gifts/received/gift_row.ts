/*
 * Turns a received gift, and what came of a tap on it, into the values its row template shows. The
 * state picks title, note and look, and a message from the server takes the place of the note.
 */
import { formatTime } from '../../../app/controller/format';
import type { ReceivedGift } from '../../../contract/gifts';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { trueLike } from '../../../ui/outcome';

/** What came of the player's taps on a row, until the gifts are loaded again. */
export interface GiftReply {
  /**
   * There is no 'pending' here: that state belongs to a gift without a reply.
   */
  state: 'accepted' | 'ignored' | 'sent' | 'unsent';
  /** The server's words. */
  message?: string;
  can_gift?: boolean;
}

const text = (key: TextOf<'gifts'>): string => QorLanguage.fetch(`gifts.${key}`);

const LOOKS = { accepted: 'gained', sent: 'gained', ignored: 'quiet', unsent: 'lost' };

export function giftRow(gift: ReceivedGift, reply?: GiftReply) {
  // A reply outweighs the loaded gift, which still says what held before the tap.
  const state = reply?.state ?? (gift.accepted ? 'accepted' : 'pending');
  // With a reply, can_gift is read from it alone and doesn't fall back to the gift's own value.
  const can_gift = trueLike((reply ?? gift).can_gift);
  const thanks = can_gift ? ` ${text('return_favor')}` : '';
  const [title, note] = {
    pending: [text('pending'), `${gift.name} ${text('has_sent_the')} ${gift.item_name}`],
    accepted: [text('gift_received'), `${text('received_the')} ${gift.item_name}.${thanks}`],
    ignored: [text('gift_ignored'), text('gift_ignored')],
    sent: [text('gift_sent'), ''],
    unsent: [text('unable_to_send_gift'), ''],
  }[state] as [string, string];
  return {
    ...gift,
    title,
    look: state === 'pending' ? 'news' : LOOKS[state],
    note: reply?.message || note,
    time: formatTime(gift.added_timestamp),
    pending: state === 'pending',
    send_back: state === 'accepted' && can_gift,
  };
}
