import type { Answer, Callback } from '../../framework/types';
import type { StoreProduct } from '../../phone';
import { framework } from '../../plugins/framework';
import { callback } from '../../ui/callback';
import { logAnalyticsEvent, logTessarolyticsEvent } from './analytics';
import { buyerOf, forgetBuyer, rememberBuyer, rememberOrder } from './buyers';
import { triggerLoadingFn } from './loading';

export type ProductKind =
  'offerpoints' | 'starterpk' | 'piggybank' | 'itempack' | 'creditvault' | 'itemcrate';

/** What the buyer's screen gets once the server has answered. */
export interface PurchaseOutcome {
  product: StoreProduct | false;
  response: Answer | null;
}

type OfferId = string | number;
type Result = (outcome: PurchaseOutcome) => void;

interface Purchase {
  offer: OfferId;
  kind: ProductKind;
  result: Result;
}

const store = <T>(method: string, ...args: unknown[]): T => framework.plugin('QorPurchase', method, args);

/** An offer names its product whole, or by the number at its end: offer 5 is not product 45. */
export function getInAppPurchaseProductId(offer: OfferId, kind: ProductKind): string | false {
  const wanted = String(offer);
  const skus = store<string[] | false>('getProductSkus') || [];
  const fits = (sku: string) =>
    sku === wanted || (sku.toLowerCase().includes(kind) && /\d+$/.exec(sku)?.[0] === wanted);
  return skus.find(fits) ?? false;
}

/** Starts a store purchase. The callback gets the `PurchaseOutcome` once the server has answered. */
export async function makePurchase(offer: OfferId, kind: ProductKind, done: Callback): Promise<void> {
  const sku = getInAppPurchaseProductId(offer, kind);
  framework.log(`DrovekMobile :: User Purchasing: ${sku}`);
  if (!sku) {
    triggerLoadingFn('', 'Invalid request, please try again', 1500);
    return;
  }
  const product = store<StoreProduct | false>('getProduct', sku);
  logAnalyticsEvent('add_to_cart', {
    item_category: kind,
    item_id: sku,
    quantity: 1,
    ...(product && hasPrice(product) && { item_name: product.title, ...priced(product) }),
  });
  logPurchaseEvent('purchase_initiated', offer, kind);
  triggerLoadingFn('Purchase In Progress', 'Please wait while your request completes');
  rememberOrder(sku);
  const purchase: Purchase = { offer, kind, result: (outcome) => done.execute([outcome]) };
  const bought = callback((transaction?: string) => {
    if (transaction) rememberBuyer(transaction, sku);
    validatePayment(purchase, transaction);
  });
  try {
    await framework.qPlugin('QorPurchase', 'qMakePurchase', [sku, bought]);
  } catch {
    triggerLoadingFn('', 'Invalid request, please try again', 1500);
  }
}

const reported = new Set<string>();

/** Hands a store transaction to the server. Until the server has dealt with it, it stays stored. */
export async function validatePayment(purchase: Purchase | null, transaction?: string): Promise<void> {
  framework.log('DrovekMobile :: Validating payment');
  if (purchase) triggerLoadingFn('', 'Processing order...');
  if (!transaction) {
    if (purchase) logPurchaseEvent('purchase_cancelled', purchase.offer, purchase.kind);
    refuse();
    return;
  }
  const receipt = store<string | false>('getReceipt', transaction);
  if (!receipt) {
    framework.err('DrovekMobile :: Missing receipt for purchase transaction_id ', {
      transaction_id: transaction,
    });
    if (purchase) refuse();
    return;
  }
  const product = store<StoreProduct | false>('getPurchase', transaction);
  const session = framework.getSession();
  reported.add(transaction);
  const reply = await framework.ask('validate_payment', {
    req_id: 'DrovekMobile.validatePayment',
    method: 'post',
    can_queue: true,
    dont_sleep: true,
    dont_track: true,
    ignore_lock: true,
    any_session: true,
    data: {
      receipt,
      product_id: product && product.id,
      order_id: transaction,
      ver: framework.config('version'),
      ...(product && product.transaction?.userId && { network_user_id: product.transaction.userId }),
    },
  });
  reported.delete(transaction);
  if (reply.state !== 'answered') return;
  settle(transaction, receipt, product, reply.answer);
  // Another player may have signed in since: the receipt is settled, but the screen is not theirs.
  if (session === framework.getSession()) {
    purchase?.result({ product, response: reply.answer?.response ?? null });
  }
}

function refuse(): void {
  triggerLoadingFn('', 'Invalid or cancelled transaction, please try again', 1500);
}

function settle(transaction: string, receipt: string, product: StoreProduct | false, answer: Answer): void {
  const response = answer?.response;
  if (!response || !('txn' in response)) return;
  if (response.txn !== true && 'failed_fulfillment' in response) {
    framework.err('DrovekMobile :: Purchase fulfillment failed', {
      transaction_id: transaction,
      receipt,
      json_data: answer,
      product,
    });
    return;
  }
  framework.log(`DrovekMobile :: Completing payment for transaction_id ${transaction}`);
  store('completePurchase', transaction);
  forgetBuyer(transaction);
  if (response.txn === true && !response.test) trackRevenue(transaction, product);
}

function trackRevenue(transaction: string, product: StoreProduct | false): void {
  const sale = {
    transaction_id: transaction,
    ...(product && { item_name: product.title, ...priced(product) }),
  };
  logAnalyticsEvent('ecommerce_purchase', sale);
  if (framework.isFlagSet('first_purchase')) return;
  framework.setFlag('first_purchase');
  logAnalyticsEvent('first_purchase', sale);
}

let lastTried = '';

/** Reports one stored transaction a call, beginning after the last one, so that a stuck one blocks no other. */
export function checkPendingPurchases(): void {
  const pending = store<Record<string, { purchase?: StoreProduct; product?: StoreProduct }> | false>(
    'getPendingPurchases',
  );
  const player = framework.fetchObject('user');
  if (!pending || !player) return;
  const mine = Object.keys(pending).filter((id) => {
    const buyer = buyerOf(id, (pending[id]?.purchase ?? pending[id]?.product)?.id);
    return !reported.has(id) && (buyer === false || buyer === String(player.get('u_id')));
  });
  const next = mine[(mine.indexOf(lastTried) + 1) % mine.length];
  if (!next) return;
  lastTried = next;
  framework.log(`DrovekMobile :: Validating pending payment ${next}`);
  validatePayment(null, next);
}

const PLATFORMS: Record<string, string> = {
  ios: 'app_store',
  android: 'play_store',
  'amazon-fireos': 'amazon_store',
};

export function logPurchaseEvent(event: string, offer: OfferId | false, kind: ProductKind | false): void {
  const user = framework.fetchObject('user');
  const sku = offer && kind && getInAppPurchaseProductId(offer, kind);
  const product = sku && store<StoreProduct | false>('getProduct', sku);
  const platform = PLATFORMS[framework.currentTarget()];
  logTessarolyticsEvent(event, {
    uId: user && user.get('u_id'),
    ...(platform && { purchase_platform: platform }),
    ...(offer && kind && { offerId: offer }),
    ...(product &&
      hasPrice(product) && { price: amount(product), sku: product.id, offerName: product.title }),
  });
}

const hasPrice = (product: StoreProduct): boolean => Boolean(product.price) && product.price !== 'null';

const amount = (product: StoreProduct): string =>
  Number((product.price ?? '').replace(/[^\d.-]/g, '')).toFixed(2);

const priced = (product: StoreProduct) => ({
  price: amount(product),
  value: amount(product),
  currency: product.currency,
});
