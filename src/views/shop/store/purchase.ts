import { renewPage } from '../../../app/controller/connection';
import { readVerdict } from '../../../app/controller/payment_report';
import { makePurchase, type PurchaseOutcome } from '../../../app/controller/purchases';
import { isOutdated } from '../../../app/controller/sale_faces';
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
  if (isOutdated(control)) {
    renewPage();
    return;
  }
  const done = (outcome?: PurchaseOutcome) => {
    if (!outcome) return;
    const { response } = outcome;
    const verdict = readVerdict(response);
    if (verdict === 'granted') {
      granted(response as Credited & Txn);
      // What was bought shows in the header, whatever the store's answer brought along.
      const header = standingView('header');
      if (header) header.update();
    }
    // The card that it was bought on may be closed by now.
    const tell = control.isConnected ? say : sayOnTop;
    if (verdict === 'paid') tell(QorLanguage.fetch('store.paid'), 'blue');
    if (verdict === 'refused') tell(plainText(response?.msg) || wordsFor(false), 'red');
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
