import { beforeEach, expect, test, vi } from 'vitest';
import { phone, type StoreProduct, type StoreUpdate } from '../phone';
import { QorPurchase } from './qor_purchase';
import { testBed, testCallback } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const SKU = 'mv.offerpoints53';
const config = { iap_products: { android: [SKU, { id: 'pass', type: 'subscription' }], ios: [SKU] } };

type Handler = (product: StoreProduct) => void;

/** A store that tells its news when the test says so. */
function openStore() {
  const handlers: Partial<Record<StoreUpdate, Handler>> = {};
  const store = {
    types: { CONSUMABLE: 'consumable', SUBSCRIPTION: 'sub' },
    register: vi.fn(),
    get: (id: string) => ({ id, price: '$1' }),
    order: vi.fn(async () => 'ordered'),
    onUpdate: (_alias: string, update: StoreUpdate, handler: Handler) => {
      handlers[update] = handler;
    },
    onRefreshed() {},
    refresh() {},
    finish: vi.fn(),
  };
  Object.assign(phone, { store });
  const tell = (update: StoreUpdate, transaction?: StoreProduct['transaction']) =>
    handlers[update]?.({ id: SKU, price: '$1', transaction });
  return { store, tell };
}

function start(bed: ReturnType<typeof testBed>): QorPurchase {
  const purchase = new QorPurchase();
  purchase.init(bed.framework);
  return purchase;
}

let bed = testBed('android', config);

beforeEach(() => {
  bed = testBed('android', config);
});

test('registers the products of the target by their types', () => {
  const { store } = openStore();
  expect(start(bed).getProductSkus()).toEqual([SKU, 'pass']);
  expect(store.register.mock.calls.map(([product]) => product.type)).toEqual(['consumable', 'sub']);
});

test('closes a transaction only after its record is stored', async () => {
  const { store, tell } = openStore();
  const purchase = start(bed);
  const buyer = testCallback();
  store.finish.mockImplementation(() => expect(purchase.getPendingPurchases()).toHaveProperty('t1'));
  await purchase.qMakePurchase(SKU, buyer);
  tell('approved', { id: 't1', purchaseToken: 'token' });
  expect(buyer.execute).toHaveBeenCalledWith(['t1']);
  expect(store.finish).toHaveBeenCalledOnce();
  expect(purchase.getReceipt('t1')).toBe('token');

  purchase.completePurchase('unknown');
  expect(purchase.getPurchase('t1')).toMatchObject({ id: SKU, price: '$1' });
  purchase.completePurchase('t1');
  expect(purchase.getPurchase('t1')).toBe(false);
});

test('a record that storage refuses can be credited now, and the store delivers it again', async () => {
  const { store, tell } = openStore();
  const transaction = { id: 't1', purchaseToken: 'token' };
  const buyer = testCallback();
  const purchase = start(bed);
  await purchase.qMakePurchase(SKU, buyer);
  bed.full = true;
  tell('approved', transaction);
  expect(buyer.execute).toHaveBeenCalledWith(['t1']);
  expect(purchase.getReceipt('t1')).toBe('token');
  expect(purchase.getPendingPurchases()).toHaveProperty('t1');
  expect(store.finish).not.toHaveBeenCalled();

  bed.full = false;
  const next = start(bed);
  expect(next.getPendingPurchases()).toBe(false);
  tell('approved', transaction);
  expect(next.getPendingPurchases()).toHaveProperty('t1');
  expect(store.finish).toHaveBeenCalledOnce();
});

test('a transaction that arrives twice keeps its first record', async () => {
  const { store, tell } = openStore();
  const purchase = start(bed);
  const buyer = testCallback();
  tell('approved', { id: 't1', purchaseToken: 'first' });
  await purchase.qMakePurchase(SKU, buyer);
  tell('approved', { id: 't1', purchaseToken: 'second' });
  expect(purchase.getReceipt('t1')).toBe('first');
  expect(buyer.execute).toHaveBeenCalledOnce();
  expect(store.finish).toHaveBeenCalledTimes(2);
});

test.each<[StoreUpdate, StoreProduct['transaction'], unknown[]]>([
  ['approved', { id: '', purchaseToken: 'abc.def.ghi' }, ['TEST.abc']],
  ['refunded', { id: 't2' }, ['t2']],
  ['cancelled', undefined, []],
  ['invalid', {}, []],
])('%s with %j calls the buyer back with %j', async (update, transaction, expected) => {
  const { tell } = openStore();
  const buyer = testCallback();
  await start(bed).qMakePurchase(SKU, buyer);
  tell(update, transaction);
  expect(buyer.execute.mock.calls).toEqual([[expected]]);
});

test('iOS receipts are those that the store plug-in has written down', () => {
  bed = testBed('ios', config);
  const { tell } = openStore();
  const purchase = start(bed);
  tell('approved', { id: 't1', receipt: 'unwritten' });
  expect(purchase.getReceipt('t1')).toBe(false);
  bed.stored.set('sk_receiptForTransaction', '{"t1":"written"}');
  expect(purchase.getReceipt('t1')).toBe('written');

  bed.full = true;
  tell('approved', { id: 't2', receipt: 'unwritten' });
  expect(purchase.getReceipt('t2')).toBe('unwritten');
});

test('without a store nothing can be bought', async () => {
  Object.assign(phone, { store: undefined });
  const purchase = start(bed);
  await expect(purchase.qMakePurchase(SKU)).rejects.toBe('invalid_store');
  expect(purchase.getProduct(SKU)).toBe(false);
});
