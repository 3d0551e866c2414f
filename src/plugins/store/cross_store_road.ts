import type { Framework } from '../../framework/types';
import type { PhoneStore, StoreProduct } from '../../phone';
import type { StoreRoad, Till } from './store_road';

const ALIAS = 'iap';

export type ProductEntry = string | { id: string; type?: string };

/** The App Store and Google Play. */
export class CrossStoreRoad implements StoreRoad {
  constructor(
    private readonly framework: Framework,
    private readonly store: PhoneStore,
    private readonly till: Till,
    products: ProductEntry[],
  ) {
    for (const entry of products) {
      const { id, type = '' } = typeof entry === 'string' ? { id: entry } : entry;
      store.register({ id, alias: ALIAS, type: store.types[type.toUpperCase()] ?? store.types.CONSUMABLE! });
    }
    store.onUpdate(ALIAS, 'approved', (product) => {
      if (this.update(product)) store.finish(product);
    });
    for (const ending of ['refunded', 'cancelled', 'invalid'] as const) {
      store.onUpdate(ALIAS, ending, (product) => this.update(product));
    }
    store.onRefreshed(() => framework.log('QorPurchase :: Store initialized'));
    // Transactions of an earlier run that were never closed are delivered again.
    store.refresh();
  }

  product(sku: string): StoreProduct | undefined {
    return this.store.get(sku);
  }

  order(sku: string): Promise<unknown> {
    return this.store.order(sku, { developerPayload: this.framework.generateUUID() });
  }

  private update(product: StoreProduct): boolean {
    const purchase = recordOf(product);
    const kept = this.till.keep(purchase);
    this.till.announce(purchase.transaction?.id);
    return kept;
  }
}

/** The store goes on changing its own product; the record is what it said now. */
function recordOf(product: StoreProduct): StoreProduct {
  if (!product.transaction) return { ...product };
  const { id, purchaseToken } = product.transaction;
  // Google Play gives a test purchase no order id.
  const testId = purchaseToken && `TEST.${purchaseToken.split('.')[0]}`;
  return { ...product, transaction: { ...product.transaction, id: id || testId } };
}
