import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone, StoreNews, StoreTransaction } from '../phone';
import { Disk } from '../phone/test_disk';
import { QorPurchase } from './qor_purchase';
import { testBed, testCallback } from './service_test_bed';

const phone = vi.hoisted(() => ({}) as { -readonly [Service in keyof Phone]: Phone[Service] });
vi.mock('../phone', () => ({ phone }));

const SKU = 'mv.offerpoints53';
const config = { iap_products: { android: [SKU, { id: 'pass', type: 'subscription' }], ios: [SKU] } };

let bed: ReturnType<typeof testBed>;
let disk: Disk;
let news: StoreNews;
const close = vi.fn();
const register = vi.fn();
const order = vi.fn(async () => true);

beforeEach(() => {
  vi.clearAllMocks();
  bed = testBed('android', config);
  disk = new Disk();
  phone.files = disk;
  phone.store = {
    types: { CONSUMABLE: 'consumable', SUBSCRIPTION: 'sub' },
    register,
    get: (id) => ({ id, price: '$1' }),
    order,
    open: (listener) => {
      news = listener;
    },
  };
});

/** What the next start of the app finds. */
async function start(): Promise<QorPurchase> {
  const purchase = new QorPurchase();
  await purchase.qInit(bed.framework);
  return purchase;
}

const settled = () => new Promise((resolve) => setTimeout(resolve, 10));

async function pay(id: string, transaction: StoreTransaction = {}): Promise<void> {
  news.approved(
    { id: SKU, price: '$1', transaction: { id, purchaseToken: `token ${id}`, ...transaction } },
    close,
  );
  await settled();
}

const buyers = (purchase: QorPurchase) =>
  Object.fromEntries(
    Object.entries(purchase.getPendingPurchases() || {}).map(([id, { buyer }]) => [id, buyer]),
  );

test('registers the products of the target by their types', async () => {
  expect((await start()).getProductSkus()).toEqual([SKU, 'pass']);
  expect(register.mock.calls.map(([product]) => product.type)).toEqual(['consumable', 'sub']);
});

test('an app killed at any moment loses neither the purchase nor its buyer', async () => {
  for (let killAt = 1; ; killAt++) {
    disk = new Disk();
    phone.files = disk;
    close.mockClear();
    const purchase = await start();
    await purchase.qMakePurchase(SKU, undefined, 'anna');
    disk.killAt = killAt;
    await pay('t1');
    const killed = disk.killAt <= 0;

    disk.killAt = Number.POSITIVE_INFINITY;
    const next = await start();
    // Only a sale that is still open is told again.
    if (close.mock.calls.length === 0) await pay('t1');
    expect(buyers(next), `killed at ${killAt}`).toEqual({ t1: 'anna' });
    expect(next.getReceipt('t1')).toBe('token t1');
    if (!killed) break;
  }
});

test('a sale that cannot be written down stays open until the server has dealt with it', async () => {
  const purchase = await start();
  const buyer = testCallback();
  await purchase.qMakePurchase(SKU, buyer, 'anna');
  disk.write = () => Promise.reject('full');
  await pay('t1');
  expect(buyer.execute).toHaveBeenCalledWith(['t1', false]);
  expect(purchase.getReceipt('t1')).toBe('token t1');
  expect(close).not.toHaveBeenCalled();
  purchase.completePurchase('t1');
  expect(close).toHaveBeenCalledOnce();
  expect(purchase.getPendingPurchases()).toBe(false);
});

test('records that cannot be read are not written over', async () => {
  await start();
  await pay('t1');
  const { readText } = disk;
  disk.readText = () => Promise.reject('busy');
  await start();
  await pay('t2');
  expect(close).toHaveBeenCalledOnce();
  disk.readText = readText;
  expect(buyers(await start())).toEqual({ t1: '' });
});

test('a purchase that arrives twice is entered once, and closed again', async () => {
  const purchase = await start();
  await pay('t1');
  await pay('later id', { purchaseToken: 'token t1' });
  expect(buyers(purchase)).toEqual({ t1: '' });
  expect(close).toHaveBeenCalledTimes(2);
});

test('a test purchase of Google Play, which has no order id, goes by its token', async () => {
  const purchase = await start();
  await pay('', { purchaseToken: 'abc.def.ghi' });
  expect(buyers(purchase)).toEqual({ 'TEST.abc': '' });
});

test('each order keeps its buyer until its own payment comes', async () => {
  const first = testCallback();
  const second = testCallback();
  let purchase = await start();
  await purchase.qMakePurchase(SKU, first, 'anna');
  news.pending({ id: SKU });
  expect(first.execute.mock.calls).toEqual([[[undefined, true]]]);

  await purchase.qMakePurchase(SKU, second, 'ben');
  await pay('t1');
  expect(second.execute.mock.calls).toEqual([[['t1', false]]]);
  purchase = await start();
  await pay('t2');
  expect(buyers(purchase)).toEqual({ t1: 'ben', t2: 'anna' });
  expect(first.execute).toHaveBeenCalledOnce();
  expect(bed.notify).toHaveBeenCalledWith('purchase_arrived', 'app');
});

test('an order that comes to nothing takes no purchase from another player', async () => {
  const purchase = await start();
  await purchase.qMakePurchase(SKU, undefined, 'anna');
  const buyer = testCallback();
  order.mockResolvedValueOnce(false);
  await purchase.qMakePurchase(SKU, buyer, 'ben');
  expect(buyer.execute.mock.calls).toEqual([[[]]]);
  order.mockRejectedValueOnce('already owned');
  await expect(purchase.qMakePurchase(SKU, buyer, 'ben')).rejects.toBe('already owned');
  await pay('t1');
  expect(buyers(purchase)).toEqual({ t1: 'anna' });
});

test('what was ordered on another phone stays open for it, but is credited here too', async () => {
  const purchase = await start();
  await purchase.qMakePurchase(SKU, undefined, 'anna');
  await pay('t1', { account: 'ben' });
  await pay('t2', { account: 'anna' });
  expect(buyers(purchase)).toEqual({ t1: 'ben', t2: 'anna' });
  expect(close).toHaveBeenCalledOnce();
  purchase.completePurchase('t1');
  expect(close).toHaveBeenCalledTimes(2);
});

test('an iPhone sale without its receipt stays open', async () => {
  bed = testBed('ios', config);
  const purchase = await start();
  await pay('t1');
  expect([purchase.getPendingPurchases(), close.mock.calls]).toEqual([false, []]);
  await pay('t1', { receipt: 'receipt' });
  expect([purchase.getReceipt('t1'), close.mock.calls]).toEqual(['receipt', [[]]]);
});

test('what earlier clients kept in local storage is taken over', async () => {
  bed = testBed('ios', config);
  bed.stored.set('qor_purchaseObjects', `{"t1":{"product":{"id":"${SKU}"},"status":"approved"}}`);
  bed.stored.set('sk_receiptForTransaction', '{"t1":"receipt"}');
  await start();
  expect(bed.stored.has('qor_purchaseObjects')).toBe(false);
  const purchase = await start();
  expect([purchase.getPurchase('t1'), purchase.getReceipt('t1')]).toMatchObject([{ id: SKU }, 'receipt']);
});

test('without a store nothing can be bought', async () => {
  phone.store = undefined;
  const purchase = await start();
  await expect(purchase.qMakePurchase(SKU)).rejects.toBe('invalid_store');
  expect(purchase.getProduct(SKU)).toBe(false);
});
