import { framework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { plainText } from './markup';
import { figure } from './numbers';
import { equalsOne, type Outcome, wordsFor } from './outcome';
import { picture } from './picture';
import { findView } from './registered';
import { showRefusal, showResult } from './result_panel';

const CURRENCIES = {
  credit: { title: 'shop.offer_error_title', icon: 'coin' },
  cash: { title: 'shop.money_error', icon: 'cash_icon' },
  loyalty: { title: 'shop.loyalty_error', icon: 'loyalty_icon' },
} as const;

/** Says how much of a currency is missing, where that is known. */
export function showShortage(currency: keyof typeof CURRENCIES, diff?: number | string): void {
  const { title, icon } = CURRENCIES[currency];
  const missing =
    diff === undefined ? { no_more_details: true } : { diff, small_icon: currency, icon: picture(icon) };
  showResult({ title: QorLanguage.fetch(title), ...missing });
}

/** The premium currency is sold in the stores of some platforms only. */
export const takesPayments = (): boolean =>
  framework.config(`payment.enabled_platforms.${framework.currentTarget()}`) === true;

/** How much of the premium currency the player has. */
export function ownCredits(): number {
  const user = framework.fetchObject('user');
  return Number(user && user.get('offer_num')) || 0;
}

/** How much of it a player needs besides their own to pay a price. */
function missingCredits(price?: number | string): number {
  const cost = figure(price);
  return cost === undefined ? 0 : cost - ownCredits();
}

/** Offers more of the premium currency to a player who can't pay a price; where none is sold, says what is missing. */
export function offerCredits(price?: number | string): void {
  const missing = missingCredits(price);
  if (takesPayments()) findView('shop_view').showFPOffersOnly(true);
  else showShortage('credit', missing > 0 ? missing : undefined);
}

/** Who still has enough can't refill, however few credits they have. */
const TOO_HIGH = 'is too high to accept';

/** Credits are lacking when the server says so, or when the price is above what the player has. */
function lacksCredits({ message, record }: Outcome, price?: number | string): boolean {
  if (message.includes(TOO_HIGH)) return false;
  const named = plainText(message).replaceAll('\u00a0', ' ').trim() === QorLanguage.fetch('shop.offer_error');
  return named || equalsOne(record?.insufficient_funds) || missingCredits(price) > 0;
}

/**
 * Answers a refusal of what costs credits: with an offer of more when they are short, else with the server's text,
 * which the red panel shows unless the screen has a place of its own for it.
 */
export function answerRefusal(
  refused: Outcome,
  price?: number | string,
  say: (text: string) => void = showRefusal,
): void {
  if (lacksCredits(refused, price)) offerCredits(price);
  else say(plainText(refused.message) || wordsFor(false));
}
