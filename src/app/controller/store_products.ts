import { framework } from '../../plugins/framework';

export type ProductKind =
  'offerpoints' | 'starterpk' | 'piggybank' | 'itempack' | 'creditvault' | 'itemcrate';

/** A number or its text; crates give the whole id of their product. */
export type OfferId = string | number;

/** An offer names its product whole, or by the number at its end: offer 5 is not product 45. */
export function getInAppPurchaseProductId(offer: OfferId, kind: ProductKind): string | false {
  const wanted = String(offer);
  const skus = framework.plugin('QorPurchase', 'getProductSkus') || [];
  const fits = (sku: string) =>
    sku === wanted || (sku.toLowerCase().includes(kind) && /\d+$/.exec(sku)?.[0] === wanted);
  return skus.find(fits) ?? false;
}
