import { renewPage } from '../../../app/controller/connection';
import { isOrdered, makePurchase, type PurchaseOutcome } from '../../../app/controller/purchases';
import type { OfferId, ProductKind } from '../../../app/controller/store_products';
import type { Credited } from '../../../contract/shop';
import type { Txn } from '../../../contract/values';
import { QorLanguage } from '../../../plugins/qor_language';
import { callback } from '../../../ui/callback';
import { openCard } from '../../../ui/cards';
import { byId, removeById } from '../../../ui/dom';
import { drawFirst, html, plainText } from '../../../ui/markup';
import { wordsFor } from '../../../ui/outcome';
import { standingView } from '../../../ui/registered';

/** What happened to somebody's money. Who has paid is never asked to try again. */
export function readPurchase(response: PurchaseOutcome['response']): 'granted' | 'paid' | 'refused' {
  if (response?.txn == null) return 'paid';
  if (response.txn === true) return 'granted';
  return 'failed_fulfillment' in response ? 'paid' : 'refused';
}

/** Red says no; blue is news of what has been paid. */
type Say = (text: string, color: 'red' | 'blue') => void;

/** Buys in the phone's store. Who sells says what a granted purchase shows; everything else is said here. */
export function buy(
  control: HTMLElement,
  offer: OfferId,
  kind: ProductKind,
  granted: (response: Credited & Txn) => void,
  say: Say = sayOnTop,
): void {
  const grey = control.querySelector<HTMLElement>('[data-sku].grey-button');
  if (grey && !isOrdered(grey.dataset.sku!)) {
    // It has come meanwhile, or never will. Whether it's still for sale, only the server knows.
    renewPage();
    return;
  }
  const done = (outcome?: PurchaseOutcome) => {
    if (!outcome) return;
    const { response } = outcome;
    const state = readPurchase(response);
    if (state === 'granted') {
      granted(response as Credited & Txn);
      // What was bought shows in the header, whatever the store's answer brought along.
      const header = standingView('header');
      if (header) header.update();
    }
    // The card that it was bought on may be closed by now.
    const tell = control.isConnected ? say : sayOnTop;
    if (state === 'paid') tell(QorLanguage.fetch('store.paid'), 'blue');
    if (state === 'refused') tell(plainText(response?.msg) || wordsFor(false), 'red');
  };
  makePurchase(offer, kind, callback(done));
}

/** In the open packs, above those that can still be bought; elsewhere on a card. */
function sayOnTop(text: string, color: string): void {
  removeById('credits_notice');
  if (!byId('credit_packs')) {
    openCard('modal', text);
    return;
  }
  drawFirst('credit_packs', html('credits_notice_template', { text, color }));
  byId('credits_notice')?.scrollIntoView();
}
