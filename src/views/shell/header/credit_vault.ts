import { formatNumber } from '../../../app/controller/format';
import { byId } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';

/** In milliseconds. */
const SLIDES_IN = 800;
const SLIDES_OUT = 4000;

/** Tells for a moment what the credit vault holds by now. */
export function announceCreditVault(balance: number, tier?: number): void {
  const amount = formatNumber(balance, { digit_count: 5 });
  draw('credit_vault_header_container', html('header_credit_vault_increase_template', { amount, tier }));
  const strip = byId('header_credit_vault');
  setTimeout(() => strip?.classList.add('show'), SLIDES_IN);
  setTimeout(() => strip?.classList.remove('show'), SLIDES_OUT);
}
