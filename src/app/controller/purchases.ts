import type { Verdict } from '../../contract/shop';
import type { Callback } from '../../framework/types';
import type { StoreProduct } from '../../phone';
import { framework } from '../../plugins/framework';
import { QorLanguage } from '../../plugins/qor_language';
import { callback } from '../../ui/callback';
import { openCard } from '../../ui/cards';
import { plainText } from '../../ui/markup';
import { tellNews } from '../../ui/news';
import { toast } from '../../ui/toast';
import { loadedPlayer, playerField } from '../loaded_player';
import { triggerLoadedFn, triggerLoadingFn } from './loading';
import { readVerdict, reportPayment } from './payment_report';
import { logCart, logPurchaseEvent } from './purchase_events';
import { countTry, nextPurchase, paidFor, planNextReport } from './purchase_queue';
import { getInAppPurchaseProductId, type OfferId, type ProductKind } from './store_products';

/** What the buyer's screen gets once the server has answered. */
export interface PurchaseOutcome {
  product: StoreProduct | false;
  response: Verdict | null;
}

const endWith = (words: string): void => triggerLoadingFn('', `${words}, please try again`, 1500);

const isPaidFor = (product: string): boolean => paidFor().some(([, sku]) => sku === product);

/**
 * Whether a product can't be bought now: it's being bought, or the money is still to come, or it's paid for and not
 * credited yet.
 */
export function isOrdered(sku: string): boolean {
  const player = String(playerField('u_id'));
  return isPaidFor(sku) || framework.plugin('QorPurchase', 'isAwaited', [sku, player]);
}

/** Starts a store purchase. The callback gets the `PurchaseOutcome` once the server has answered. */
export async function makePurchase(offer: OfferId, kind: ProductKind, done: Callback): Promise<void> {
  const sku = getInAppPurchaseProductId(offer, kind);
  const player = loadedPlayer();
  framework.log(`DrovekMobile :: User Purchasing: ${sku}`);
  if (!sku || !player) {
    endWith('Invalid request');
    return;
  }
  const sayOrdered = () =>
    toast.success(QorLanguage.fetch(isPaidFor(sku) ? 'purchase.paid' : 'purchase.waits'));
  if (isOrdered(sku)) {
    sayOrdered();
    return;
  }
  logCart(sku, kind);
  logPurchaseEvent('purchase_initiated', offer, kind);
  triggerLoadingFn('Purchase In Progress', 'Please wait while your request completes');

  const session = framework.getSession();
  const told = callback((transaction?: string, waits?: boolean) => {
    if (waits) {
      triggerLoadedFn();
      sayOrdered();
    } else if (session === framework.getSession()) {
      validatePayment((outcome) => done.execute([outcome]), offer, kind, transaction);
    } else {
      // After another sign-in, the screen that waits for the outcome is gone.
      checkPendingPurchases();
    }
  });
  try {
    await framework.qPlugin('QorPurchase', 'qMakePurchase', [sku, told, String(player.get('u_id'))]);
  } catch {
    endWith('Invalid request');
  }
}

/**
 * Hands a store transaction to the server. A purchase just made has a result to give, and its buyer waits for it;
 * any other is reported while the player plays on.
 */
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
    // Only the book forgets it. At the store the sale was never closed, so it will be told again.
    framework.plugin('QorPurchase', 'completePurchase', [transaction]);
    if (result) triggerLoadedFn();
    result?.({ product: false, response: null });
    return;
  }
  if (result) triggerLoadingFn('', 'Processing order...');
  countTry(transaction);
  const session = framework.getSession();
  const product = framework.plugin('QorPurchase', 'getPurchase', [transaction]);
  const answer = await reportPayment({ transaction, receipt, product }, !result);
  planNextReport(checkPendingPurchases);
  const stillPlays = session === framework.getSession() && loadedPlayer();
  if (!stillPlays) return;
  const response = answer?.response ?? null;
  if (!result) {
    tellLate(response);
    return;
  }
  // Who has paid hears so even when the server can't be asked, or they would pay again.
  result({ product, response });
  framework.notify('orders_changed', 'app');
}

/** Tells who has paid earlier what came of it. */
function tellLate(response: Verdict | null): void {
  const verdict = readVerdict(response);
  if (verdict === 'granted') {
    // What sells it says "Ordered" until it comes anew: it may have been the only one.
    framework.notify('purchase_credited', 'app');
    toast.outcome({ success: true, message: response?.msg ?? '' }, QorLanguage.fetch('purchase.arrived'));
  }
  if (verdict === 'refused') {
    framework.notify('orders_changed', 'app');
    const words = `${QorLanguage.fetch('purchase.refused')} ${plainText(response?.msg)}`;
    tellNews(() => openCard('modal', words));
  }
}

/** Reports one stored transaction of the player a call. */
export function checkPendingPurchases(): void {
  const next = nextPurchase();
  if (!next) return;
  framework.log(`DrovekMobile :: Validating pending payment ${next}`);
  validatePayment(null, false, false, next);
}
