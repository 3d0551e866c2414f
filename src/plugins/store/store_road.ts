import type { StoreProduct } from '../../phone';

/** One platform's way from an order to a transaction. */
export interface StoreRoad {
  product(sku: string): StoreProduct | undefined;
  order(sku: string): Promise<unknown>;
}

/** Where a road brings the news of its store. */
export interface Till {
  /** Only a transaction whose record is kept may be closed at the store: the record lets the server credit it. */
  keep(purchase: StoreProduct): boolean;
  /** Calls the latest buyer back, without a transaction when the store made none. */
  announce(transaction?: string): void;
}
