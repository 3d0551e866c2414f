import { QorLanguage, type TextOf } from '../../plugins/qor_language';
import { type AnyRecord, isRecord } from '../../plugins/record';
import { html, type Markup, plainText } from '../../ui/markup';

/** One gift of those that went back to everybody. */
interface SentGift {
  u_id: string;
  name: string;
  face: string;
  picture: string;
  gift: string;
  /** What the server says of it. */
  message: string;
  failed: boolean;
}

/** The answer lists the gifts, or names them by their receivers. */
export function sentGifts(answer: AnyRecord): SentGift[] {
  const gifts: AnyRecord = answer?.gifts ?? {};
  return Object.entries(gifts).flatMap(([key, gift]) =>
    isRecord(gift)
      ? [
          {
            u_id: String(gift.user_id ?? key),
            name: String(gift.alias ?? ''),
            face: String(gift.user_img ?? ''),
            picture: String(gift.gift_img ?? ''),
            gift: String(gift.gift_name ?? ''),
            message: String(gift.msg ?? (typeof gift.error === 'string' ? gift.error : '')),
            failed: Boolean(gift.error),
          },
        ]
      : [],
  );
}

const text = (key: TextOf<'sent_gifts'>): string => QorLanguage.fetch(`sent_gifts.${key}`);

/** Its row in a list. */
export function sentGiftRow({ gift, message, name, ...sent }: SentGift): Markup {
  const words = plainText(message);
  const note = sent.failed
    ? words
    : gift
      ? `${text('sent_the')} ${gift} ${name ? `${text('to')} ${name}!` : text('to_friend')}`
      : `${words} ${name}`;
  return html('sent_gift_template', { ...sent, note, title: text(sent.failed ? 'failed' : 'sent') });
}

export const nothingSent = (): Markup => html('nothing_sent_template', { text: text('none') });
