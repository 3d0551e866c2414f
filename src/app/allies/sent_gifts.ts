import type { AnswerTo } from '../../contract';
import type { SentGift } from '../../contract/gifts';
import { QorLanguage, type TextOf } from '../../plugins/qor_language';
import { html, type Markup, plainText } from '../../ui/markup';

/** The answer lists the gifts that went back to everybody, or names them by their receivers. */
export const sentGifts = ({ gifts }: AnswerTo<'send_all_gifts'>) =>
  Object.entries<SentGift>(gifts || {}).map(([key, { user_id, error, msg, ...gift }]) => ({
    ...gift,
    u_id: String(user_id ?? key),
    failed: Boolean(error),
    /** What the server says of it. */
    message: msg ?? (typeof error === 'string' ? error : ''),
  }));

const text = (key: TextOf<'sent_gifts'>): string => QorLanguage.fetch(`sent_gifts.${key}`);

/** Its row in a list, which has a title of its own for what was sent. */
export function sentGiftRow(sent: ReturnType<typeof sentGifts>[number], title: string): Markup {
  const { alias, gift_name, failed } = sent;
  const words = plainText(sent.message);
  const note = failed
    ? words
    : gift_name
      ? `${text('sent_the')} ${gift_name} ${alias ? `${text('to')} ${alias}!` : text('to_friend')}`
      : `${words} ${alias ?? ''}`;
  const page = { ...sent, note, title: failed ? text('failed') : title, profile: text('profile') };
  return html('sent_gift_template', page);
}

export const nothingSent = (): Markup => html('nothing_sent_template', { text: text('none') });
