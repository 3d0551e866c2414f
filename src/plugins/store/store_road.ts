import type { StoreProduct } from '../../phone';
import type { Order } from './purchase_book';

/** One platform's way from an order to a transaction. */
export interface StoreRoad {
  product(sku: string): StoreProduct | undefined;
  order(order: Order): Promise<unknown>;
}

/** Where a road brings the news of its store. */
export interface Till {
  /** Closes the sale at the store once nothing that happens to the app can lose it. */
  sold(purchase: StoreProduct, close: () => void): Promise<void>;
  /** The money for an order is still to come. */
  putOff(purchase: StoreProduct): void;
  /** The person didn't pay. */
  cancelled(order: Order): void;
}
