import type { AmazonStore, Phone, StoreProduct, StoreUpdate } from '../types';
import { type Done, type Fail, plugin } from './plugin';

/**
 * Plug-ins: cordova-plugin-purchase 10 (later versions have another interface), and Amazon's own for
 * purchases on its devices.
 */

interface Product extends StoreProduct {
  finish(): void;
}

interface Order {
  then(done: Done): void;
  error(fail: Fail): void;
}

interface StorePlugin {
  register(product: object): void;
  get(id: string): Product | undefined;
  order(id: string, data: object): Order;
  when(query: string): Record<StoreUpdate, (handler: (product: Product) => void) => void>;
  when(event: 'refreshed', handler: () => void): void;
  refresh(): void;
}

const TYPES = [
  'CONSUMABLE',
  'NON_CONSUMABLE',
  'FREE_SUBSCRIPTION',
  'PAID_SUBSCRIPTION',
  'NON_RENEWING_SUBSCRIPTION',
];

export function store(): Phone['store'] {
  const shop = plugin<StorePlugin & Record<string, string>>('store');
  return (
    shop && {
      types: Object.fromEntries(TYPES.map((type) => [type, shop[type] ?? ''])),
      register: (product) => shop.register(product),
      get: (id) => shop.get(id),
      order: (id, data) =>
        new Promise((done, fail) => {
          const order = shop.order(id, data);
          order.then(done);
          order.error(fail);
        }),
      onUpdate: (alias, update, handler) => {
        shop.when(alias)[update]((product) => handler(withReceipt(product)));
      },
      onRefreshed: (handler) => shop.when('refreshed', handler),
      refresh: () => shop.refresh(),
      finish: (product) => shop.get(product.id)?.finish(),
    }
  );
}

/** On iOS the plug-in keeps receipts apart from its products. */
function withReceipt(product: Product): StoreProduct {
  const receipts = plugin<Record<string, string>>('storekit.receiptForTransaction');
  const receipt = receipts?.[product.transaction?.id ?? ''];
  return receipt ? { ...product, transaction: { ...product.transaction, receipt } } : product;
}

type Operation<A> = (done: Done<A>, fail: Fail, input: unknown[]) => void;

interface AmazonPlugin {
  purchase: Operation<{ requestId: string }>;
  getProductData: Operation<unknown>;
  getPurchaseUpdates: Operation<unknown>;
  notifyFulfillment: Operation<unknown>;
  addListener: AmazonStore['addListener'];
}

export function amazonStore(): Phone['amazonStore'] {
  const shop = plugin<AmazonPlugin>('AmazonIapV2');
  return (
    shop && {
      purchase: (sku) => new Promise((done, fail) => shop.purchase(done, fail, [sku])),
      getProductData: (query) => new Promise((done, fail) => shop.getProductData(done, fail, [query])),
      getPurchaseUpdates: (query) =>
        new Promise((done, fail) => shop.getPurchaseUpdates(done, fail, [query])),
      notifyFulfillment: (notice) =>
        new Promise((done, fail) => shop.notifyFulfillment(done, fail, [notice])),
      addListener: (event, handler) => shop.addListener(event, handler),
    }
  );
}
