import type { CreditPacks } from '../../../contract/shop';
import { listOf, some } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { callback } from '../../../ui/callback';
import { countdown } from '../../../ui/countdown';
import { byId } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { drawPacks, packRows } from './packs';
import { vaultOffer } from './savings';

interface PacksOptions {
  lacking: boolean;
  reload(): unknown;
  /** Runs once, whichever way they are closed. */
  closed(): unknown;
}

/** Fills the alert modal with the packs. */
export function openPacks(answer: CreditPacks, { lacking, reload, closed }: PacksOptions): void {
  const modal = findView('modal_view');
  modal.render(QorLanguage.fetch(lacking ? 'store.not_enough' : 'store.purchase_more'), {
    header_class: 'offer-pane-container',
    desc: html('credits_balance_template', { credits: answer.user_credits }),
    reload,
  });
  const time = Number(answer.discount_time_left);
  const vault = some(answer.credit_vault);
  const page = {
    packs: drawPacks(packRows(listOf(answer.credit_list), answer), 'credit-select'),
    vault: vault && vaultOffer(vault, `${QorLanguage.fetch('credit_vault.buy')} ${vault.cost}`),
    ends: time > 0,
  };
  draw(
    'new_modal_contents',
    html('shop_sub_view_credit_modal_template', QorLanguage.extend(['starter', 'credit_vault'], page)),
  );
  if (time > 0) {
    const id = 'discount_points_offer_modal_timer';
    // What the deal has added or taken off goes with it.
    countdown({ id, element: id, seconds: time, done: reload });
  }
  modal.attachOnCloseCallback(
    callback(() => {
      modal.attachOnCloseCallback();
      closed();
    }),
  );
}

/** Takes the packs away without another word. */
export function closePacks(): void {
  if (!byId('credit_packs')) return;
  const modal = findView('modal_view');
  modal.attachOnCloseCallback();
  modal.closeAlert();
}
