import { framework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { findView } from './registered';
import { showResult } from './result_panel';

const CURRENCIES = {
  credit: { title: 'shop.offer_error_title', picture: 'coin' },
  cash: { title: 'shop.money_error', picture: 'cash_icon' },
  loyalty: { title: 'shop.loyalty_error', picture: 'loyalty_icon' },
} as const;

/** Says how much of a currency is missing. */
export function showShortage(
  currency: keyof typeof CURRENCIES,
  diff: number | string,
  parent_container?: string,
): void {
  const { title, picture } = CURRENCIES[currency];
  const icon = framework.plugin('QorImageManager', 'getImagePath', [picture]);
  showResult({ title: QorLanguage.fetch(title), diff, small_icon: currency, icon }, parent_container);
}

/** The premium currency is sold in the stores of some platforms only. */
export const takesPayments = (): boolean =>
  framework.config(`payment.enabled_platforms.${framework.currentTarget()}`) === true;

/** Offers more of the premium currency to a player who can't pay a price; where none is sold, says what is missing. */
export function offerCredits(price: number | string): void {
  const shop = takesPayments() && findView('shop_view');
  const user = framework.fetchObject('user');
  if (shop) shop.showFPOffersOnly();
  else showShortage('credit', Number(price) - ((user && user.get('offer_num')) || 0));
}
