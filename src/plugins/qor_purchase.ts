import type { Callback, Framework } from '../framework/types';
import { phone, type StoreProduct } from '../phone';
import { AmazonRoad } from './store/amazon_road';
import { CrossStoreRoad, type ProductEntry } from './store/cross_store_road';
import { PurchaseRecords } from './store/records';
import type { StoreRoad } from './store/store_road';

/** Buys from the platform's store, and keeps every transaction until the game server has dealt with it. */
export class QorPurchase {
  framework!: Framework;
  private records!: PurchaseRecords;
  private road?: StoreRoad;
  private buyer?: Callback;

  init(framework: Framework): void {
    this.framework = framework;
    this.records = new PurchaseRecords(framework);
    if (phone.amazonStore) {
      const skus = this.getProductSkus() || [];
      this.road = new AmazonRoad(framework, phone.amazonStore, this, this.records, skus);
    } else if (phone.store) {
      this.road = new CrossStoreRoad(framework, phone.store, this, this.productEntries() ?? []);
    }
  }

  getProductSkus(): string[] | false {
    const entries = this.productEntries();
    return entries ? entries.map((entry) => (typeof entry === 'string' ? entry : entry.id)) : false;
  }

  getProduct(sku: string): StoreProduct | false {
    return this.road?.product(sku) ?? false;
  }

  /** The callback hears of every later transaction too, until the next purchase brings its own. */
  async qMakePurchase(sku: string, callback?: Callback): Promise<unknown> {
    if (callback) this.buyer = callback;
    if (!this.road) throw 'invalid_store';
    return this.road.order(sku);
  }

  getPurchase(transaction: string): StoreProduct | false {
    return this.records.find(transaction);
  }

  getPendingPurchases(): ReturnType<PurchaseRecords['all']> {
    return this.records.all();
  }

  getReceipt(transaction: string): string | false {
    const record = this.records.find(transaction) || undefined;
    switch (this.framework.currentTarget()) {
      case 'ios': {
        const receipts = this.framework.getObject<Record<string, string>>('sk_receiptForTransaction') || {};
        // A storage that refused the record refuses the store's list of receipts too.
        const held = this.records.isHeld(transaction) && record?.transaction?.receipt;
        return receipts[transaction] || held || false;
      }
      case 'android':
        return record?.transaction?.purchaseToken || false;
      case 'amazon-fireos':
        return record?.transaction?.receipt || false;
      default:
        return false;
    }
  }

  completePurchase(transaction: string): void {
    this.records.drop(transaction);
  }

  keep(purchase: StoreProduct): boolean {
    this.framework.log(`QorPurchase :: Updated purchase ${JSON.stringify(purchase)}`);
    const id = purchase.transaction?.id;
    if (!id) return false;
    const kept = this.records.keep(id, purchase);
    // A purchase that the app was killed in: nobody waits for it, but the player has paid.
    if (!this.buyer) this.framework.notify('purchase_arrived', 'app');
    return kept;
  }

  announce(transaction?: string): void {
    this.buyer?.execute(transaction ? [transaction] : []);
  }

  private productEntries(): ProductEntry[] | undefined {
    const products = this.framework.config<Record<string, ProductEntry[]>>('iap_products') || {};
    return products[this.framework.currentTarget()];
  }
}
