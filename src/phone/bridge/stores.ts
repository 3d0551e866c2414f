/// <reference types="cordova-plugin-purchase/www/store" />
import type { AmazonStore, Phone, StoreProduct, StoreTransaction } from '../types';
import { type Done, type Fail, plugin } from './plugin';

/** Plug-ins: cordova-plugin-purchase 13, and Amazon's own for purchases on its devices. */

export function store(): Phone['store'] {
  const library = plugin<typeof CdvPurchase>('CdvPurchase');
  const shop = library?.store;
  if (!shop) return undefined;
  const platform = shop.defaultPlatform();
  const describe = (id: string): StoreProduct => {
    const { title = '', pricing } = shop.get(id) ?? {};
    return { id, title, price: pricing?.price ?? '', currency: pricing?.currency ?? '' };
  };
  const purchaseOf = ({ products: [product] }: CdvPurchase.Transaction) => describe(product?.id ?? '');
  return {
    types: { ...library.ProductType },
    register: ({ id, type }) => shop.register([{ id, type: type as CdvPurchase.ProductType, platform }]),
    open(news) {
      shop
        .when()
        .approved(async (sale) => {
          const transaction = { type: sale.platform, ...(await proofOf(sale)) };
          news.approved({ ...purchaseOf(sale), transaction }, () => sale.finish());
        })
        .pending((sale) => news.pending(purchaseOf(sale)))
        .initiated((sale) => {
          // Google Play's way to say the same.
          if (sale.isPending) news.pending({ ...purchaseOf(sale), transaction: googleProof(sale) });
        });
      shop.ready(() => news.ready());
      // Otherwise the plug-in reports the app itself as something bought.
      const options = { needAppReceipt: false };
      shop.initialize([{ platform, options } as CdvPurchase.PlatformWithOptions]);
    },
    get: (id) => (shop.get(id) ? describe(id) : undefined),
    async order(id, account) {
      const offer = shop.get(id)?.getOffer();
      if (!offer) throw 'unknown_product';
      const error = await shop.order(offer, { googlePlay: { accountId: account } });
      if (error && error.code !== library.ErrorCode.PAYMENT_CANCELLED) throw error;
      return !error;
    },
  };
}

/** What lets a server ask the store whether it was paid. */
async function proofOf(sale: CdvPurchase.Transaction): Promise<StoreTransaction> {
  return 'nativePurchase' in sale
    ? googleProof(sale)
    : { id: sale.transactionId, receipt: await appleReceipt() };
}

function googleProof(sale: CdvPurchase.Transaction): StoreTransaction {
  const { orderId, purchaseToken, accountId } = (sale as CdvPurchase.GooglePlay.Transaction).nativePurchase;
  return { id: orderId, purchaseToken, account: accountId };
}

/**
 * One receipt lists all open sales. The plug-in reads it at the start and keeps that one, which knows nothing of a
 * sale since; and none lists a sale any more that was closed.
 */
async function appleReceipt(): Promise<string | undefined> {
  const storekit = plugin<CdvPurchase.AppleAppStore.Bridge.Bridge>('storekit')!;
  const ask = (operation: 'loadReceipts' | 'refreshReceipts') =>
    new Promise<string | undefined>((done) => {
      const missing = () => done(undefined);
      storekit[operation](({ appStoreReceipt }) => done(appStoreReceipt), missing);
    });
  return (await ask('loadReceipts')) || ask('refreshReceipts');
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
