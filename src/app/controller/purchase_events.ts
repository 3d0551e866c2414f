import type { StoreProduct } from '../../phone';
import { framework } from '../../plugins/framework';
import { logAnalyticsEvent, logTessarolyticsEvent } from './analytics';
import { getInAppPurchaseProductId, type OfferId, type ProductKind } from './store_products';

const PLATFORMS: Record<string, string> = {
  ios: 'app_store',
  android: 'play_store',
  'amazon-fireos': 'amazon_store',
};

/** A step of a purchase, for the maker's own endpoint. */
export function logPurchaseEvent(event: string, offer: OfferId | false, kind: ProductKind | false): void {
  const user = framework.fetchObject('user');
  const sku = offer && kind && getInAppPurchaseProductId(offer, kind);
  const product = sku && pricedProduct(sku);
  const platform = PLATFORMS[framework.currentTarget()];
  logTessarolyticsEvent(event, {
    uId: user && user.get('u_id'),
    ...(platform && { purchase_platform: platform }),
    ...(offer && kind && { offerId: offer }),
    ...(product && { price: amount(product), sku: product.id, offerName: product.title }),
  });
}

export function logCart(sku: string, kind: ProductKind): void {
  const product = pricedProduct(sku);
  logAnalyticsEvent('add_to_cart', {
    item_category: kind,
    item_id: sku,
    quantity: 1,
    ...(product && article(product)),
  });
}

export function logSale(transaction: string, product: StoreProduct | false): void {
  const sale = { transaction_id: transaction, ...(product && article(product)) };
  logAnalyticsEvent('ecommerce_purchase', sale);
  if (framework.isFlagSet('first_purchase')) return;
  framework.setFlag('first_purchase');
  logAnalyticsEvent('first_purchase', sale);
}

/** The store may not have sent its data yet. */
function pricedProduct(sku: string): StoreProduct | false {
  const product = framework.plugin('QorPurchase', 'getProduct', [sku]);
  return product && Boolean(product.price) && product.price !== 'null' && product;
}

/** Countries write prices their own way: only a separator before the last one or two digits parts off the cents. */
export function amount({ price = '' }: Pick<StoreProduct, 'price'>): string {
  const [, whole = '', cents = '0'] = /^(.*?)(?:[.,](\d{1,2}))?$/.exec(
    price.replace(/[^\d.,]|[.,](?!\d)/g, ''),
  )!;
  return Number(`${whole.replace(/\D/g, '')}.${cents}`).toFixed(2);
}

const article = (product: StoreProduct) => ({
  item_name: product.title,
  price: amount(product),
  value: amount(product),
  currency: product.currency,
});
