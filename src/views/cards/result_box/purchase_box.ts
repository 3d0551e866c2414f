import { formatNumber } from '../../../app/controller/format';
import { QorLanguage } from '../../../plugins/qor_language';
import { trueLike, wordsFor } from '../../../ui/outcome';
import type { PurchaseResponse, ResultBox, ResultRow } from '../../../ui/result_box';

/** Every way of the server to say no. An answer without the flag went well. */
export const wasRefused = ({ txn }: PurchaseResponse): boolean => !trueLike(txn ?? true);

/** How the result of a purchase looks. A refusal is red and took nothing. */
export function purchaseBox(response: PurchaseResponse): ResultBox {
  const refused = wasRefused(response);
  const look = {
    color: refused ? 'red' : response.success_color || 'green',
    msg: response.msg || (response.html_content ? '' : wordsFor(!refused)),
    msg_style: response.msg_style,
    footer: response.footer || undefined,
  };
  if (response.html_content) return { ...look, content: response.html_content };
  return {
    ...look,
    picture: response.image || undefined,
    feature: response.icon || undefined,
    rows: refused ? response.rows : [...spent(response), ...(response.rows ?? [])],
  };
}

function spent({ cost, is_offer, is_loyalty }: PurchaseResponse): ResultRow[] {
  if (!cost) return [];
  const currency = is_offer ? 'credit' : is_loyalty ? 'loyalty' : 'cash';
  const unit = currency === 'cash' ? '' : ` ${QorLanguage.fetch(`global.${currency}_long`)}`;
  const amount = formatNumber(cost, { truncate: false, comma_split: true });
  return [{ icon: `currency-${currency}`, text: `-${amount}${unit}`, look: 'lost' }];
}
