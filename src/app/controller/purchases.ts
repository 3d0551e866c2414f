import type { Answer, Callback } from '../../framework/types';
import type { StoreProduct } from '../../phone';
import { framework } from '../../plugins/framework';
import { callback } from '../../ui/callback';
import { loadedPlayer } from '../loaded_player';
import { triggerLoadingFn } from './loading';
import { isReporting, reportPayment } from './payment_report';
import { logCart, logPurchaseEvent } from './purchase_events';
import { bookArrivals, bookOrder, takeNext } from './purchase_ledger';
import { getInAppPurchaseProductId, type OfferId, type ProductKind } from './store_products';

/** What the buyer's screen gets once the server has answered. */
export interface PurchaseOutcome {
  product: StoreProduct | false;
  response: Answer | null;
}

/** In milliseconds: the store may write a receipt a little later than it tells of the purchase. */
const RECEIPT_COMES = 5000;

const endWith = (words: string): void => triggerLoadingFn('', `${words}, please try again`, 1500);

/** Starts a store purchase. The callback gets the `PurchaseOutcome` once the server has answered. */
export async function makePurchase(offer: OfferId, kind: ProductKind, done: Callback): Promise<void> {
  const sku = getInAppPurchaseProductId(offer, kind);
  const player = loadedPlayer();
  framework.log(`DrovekMobile :: User Purchasing: ${sku}`);
  if (!sku || !player) {
    endWith('Invalid request');
    return;
  }
  logCart(sku, kind);
  logPurchaseEvent('purchase_initiated', offer, kind);
  triggerLoadingFn('Purchase In Progress', 'Please wait while your request completes');

  const session = framework.getSession();
  const forgetOrder = bookOrder(sku, String(player.get('u_id')));
  let waiting = true;
  // Until the next purchase, the store tells this callback of every other transaction too.
  const told = callback((transaction?: string) => {
    const product = transaction ? framework.plugin('QorPurchase', 'getPurchase', [transaction]) : false;
    if (!waiting || (product && product.id !== sku)) {
      if (transaction) checkPendingPurchases();
      return;
    }
    waiting = false;
    if (transaction) bookArrivals();
    else forgetOrder();
    // After another sign-in, the screen that waits for the outcome is gone.
    if (session !== framework.getSession()) checkPendingPurchases();
    else validatePayment((outcome) => done.execute([outcome]), offer, kind, transaction);
  });
  try {
    await framework.qPlugin('QorPurchase', 'qMakePurchase', [sku, told]);
  } catch {
    waiting = false;
    forgetOrder();
    endWith('Invalid request');
  }
}

/** Hands a store transaction to the server. Only a purchase just made has a result to give, and a buyer to tell. */
export async function validatePayment(
  result: ((outcome: PurchaseOutcome) => void) | null,
  offer: OfferId | false,
  kind: ProductKind | false,
  transaction?: string,
): Promise<void> {
  framework.log('DrovekMobile :: Validating payment');
  if (!transaction) {
    logPurchaseEvent('purchase_cancelled', offer, kind);
    endWith('Invalid or cancelled transaction');
    return;
  }
  const receipt = framework.plugin('QorPurchase', 'getReceipt', [transaction]);
  if (!receipt) {
    framework.err('DrovekMobile :: Missing receipt for purchase transaction_id ', {
      transaction_id: transaction,
    });
    if (!result) return;
    endWith('Invalid or cancelled transaction');
    setTimeout(checkPendingPurchases, RECEIPT_COMES);
    return;
  }
  triggerLoadingFn('', 'Processing order...');
  const session = framework.getSession();
  const product = framework.plugin('QorPurchase', 'getPurchase', [transaction]);
  const answer = await reportPayment({ transaction, receipt, product });
  const stillPlays = session === framework.getSession() && loadedPlayer();
  if (answer && stillPlays) result?.({ product, response: answer.response ?? null });
}

/** Reports one stored transaction of the player a call. */
export function checkPendingPurchases(): void {
  const player = loadedPlayer();
  const next = player && takeNext(String(player.get('u_id')), isReporting);
  if (!next) return;
  framework.log(`DrovekMobile :: Validating pending payment ${next}`);
  validatePayment(null, false, false, next);
}
