// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone, StoreProduct, StoreUpdate } from '../../phone';
import { QorPurchase } from '../../plugins/qor_purchase';
import { handleEvent } from './events';
import { setLoadingFns } from './loading';
import { makePurchase } from './purchases';
import { getInAppPurchaseProductId } from './store_products';
import { startApp } from './test_bed';

const phone = vi.hoisted(() => ({}) as { -readonly [K in keyof Phone]: Phone[K] });
vi.mock('../../phone', () => ({ phone }));

const POINTS = 'com.mv.offerpoints45';
const CRATE = 'com.mv.itemcrate5';
const skus = [POINTS, 'com.mv.offerpoints5', 'com.mv.starterpk5', CRATE];

type Handler = (product: StoreProduct) => void;
const handlers: Partial<Record<StoreUpdate, Handler>> = {};

let app: ReturnType<typeof startApp>;
let outcomes: unknown[];
/** What the store says to an order. */
let order: () => Promise<unknown>;

const settled = () => new Promise((resolve) => setTimeout(resolve, 10));
const words = () => document.getElementById('loading_panel_text_detail')!.textContent;
const reported = () =>
  app.asked
    .filter((line) => line.startsWith('validate_payment'))
    .map((line) => /order_id=(\w+)/.exec(line)?.[1]);
const pending = () => Object.keys(app.framework.plugin('QorPurchase', 'getPendingPurchases') || {});

/** Starts the app anew. A process that was killed takes nothing along but what is stored. */
function start(target = 'android'): void {
  phone.device = { platform: target, model: '', version: '14', uuid: 'phone' };
  app = startApp({ iap_products: { [target]: skus } });
  const purchase = new QorPurchase();
  purchase.init(app.framework);
  const call = (_: string, method: string, args: unknown[] = []) =>
    (purchase as unknown as Record<string, (...given: unknown[]) => unknown>)[method]?.(...args) ?? false;
  app.framework.plugin = call as never;
  app.framework.qPlugin = (async (...args: Parameters<typeof call>) => call(...args)) as never;
  app.framework.subscribe({ handleEvent }, 'app');
  setLoadingFns();
  app.answers.validate_payment = { response: { txn: true } };
}

async function play(player: string): Promise<void> {
  app.signIn(player);
  app.framework.notify('user_obj_loaded', 'app');
  await settled();
}

async function buy(sku: string): Promise<void> {
  const fn = (outcome: unknown) => outcomes.push(outcome);
  await makePurchase(sku, 'offerpoints', app.framework.newCallback({ fn, scope: {}, args: [] }));
}

async function deliver(id: string, sku = POINTS, update: StoreUpdate = 'approved'): Promise<void> {
  handlers[update]?.({
    id: sku,
    title: 'Points',
    price: '$1.99',
    transaction: { id, purchaseToken: `paid_${id}` },
  });
  await settled();
}

beforeEach(() => {
  localStorage.clear();
  document.body.innerHTML =
    '<div id="loading_panel"><b id="loading_panel_text"></b><i id="loading_panel_text_detail"></i></div>';
  outcomes = [];
  order = async () => 'ordered';
  phone.store = {
    types: { CONSUMABLE: 'consumable' },
    register() {},
    get: (id) => ({ id, title: 'Points', price: '$1.99' }),
    order: () => order(),
    onUpdate: (_alias, update, handler) => {
      handlers[update] = handler;
    },
    onRefreshed() {},
    refresh() {},
    finish() {},
  };
  start();
});

test.each([
  [5, 'offerpoints', 'com.mv.offerpoints5'],
  ['45', 'offerpoints', POINTS],
  [5, 'itemcrate', CRATE],
  [CRATE, 'itemcrate', CRATE],
  [4, 'offerpoints', false],
] as const)('offer %s of the kind %s is the product %s', (offer, kind, sku) => {
  expect(getInAppPurchaseProductId(offer, kind)).toBe(sku);
});

test.each<[answer: unknown, kept: boolean, sold: boolean]>([
  [{ response: { txn: true } }, false, true],
  [{ response: { txn: true, test: 1 } }, false, false],
  [{ response: { txn: false, msg: 'Unknown receipt' } }, false, false],
  [{ response: { txn: false, failed_fulfillment: true } }, true, false],
  [{ response: {} }, true, false],
  [{ invalid: true }, true, false],
  [undefined, true, false],
])('after the answer %j a transaction is kept: %s', async (answer, kept, sold) => {
  app.answers = answer ? { validate_payment: answer } : {};
  await play('7');
  await buy(POINTS);
  await deliver('t1');
  expect(pending()).toEqual(kept ? ['t1'] : []);
  expect(app.framework.isFlagSet('first_purchase')).toBe(sold);
  expect(outcomes).toHaveLength(answer ? 1 : 0);
});

test('a purchase that the app was killed in waits for its buyer, whatever others buy', async () => {
  await play('7');
  await buy(POINTS);

  start();
  await play('8');
  await deliver('t7');
  await buy(POINTS);
  await deliver('t8');
  expect(reported()).toEqual(['t8']);

  start();
  await play('8');
  expect(reported()).toEqual([]);
  await play('7');
  expect(reported()).toEqual(['t7']);
  expect(pending()).toEqual([]);
});

test('an order that comes to nothing takes no purchase from another player', async () => {
  await play('7');
  await buy(POINTS);

  start();
  await play('8');
  order = () => Promise.reject('already owned');
  await buy(POINTS);
  expect(words()).toBe('Invalid request, please try again');
  await deliver('t7');
  expect(reported()).toEqual([]);
  await play('7');
  expect(reported()).toEqual(['t7']);
});

test('a purchase that arrives while its buyer plays is credited at once', async () => {
  await play('7');
  await deliver('t1');
  expect(reported()).toEqual(['t1']);
  expect(words()).toBe('');
});

test('a transaction that is stuck blocks no other, not even over many starts', async () => {
  for (const id of ['t1', 't2', 't3']) await deliver(id);
  const tried = [];
  for (let launch = 0; launch < 5; launch++) {
    start();
    app.answers = {};
    await play('7');
    tried.push(...reported());
  }
  expect(tried).toEqual(['t1', 't2', 't3', 't1', 't2']);
});

test('what the store tells after a purchase is no news for its buyer', async () => {
  await play('7');
  await buy(POINTS);
  await deliver('t1');
  handlers.invalid?.({ id: CRATE });
  expect(words()).toBe('');
  await deliver('t2', CRATE);
  expect(reported()).toEqual(['t1', 't2']);
  expect(outcomes).toHaveLength(1);
});

test('someone else who has signed in meanwhile neither pays nor hears of it', async () => {
  await play('7');
  await buy(POINTS);
  await play('8');
  await deliver('t1');
  expect([reported(), outcomes]).toEqual([[], []]);
  await play('7');
  expect(reported()).toEqual(['t1']);
});

test('a receipt that comes late is waited for', async () => {
  start('ios');
  await play('7');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await buy(POINTS);
  handlers.approved?.({ id: POINTS, transaction: { id: 't1' } });
  expect(words()).toBe('Invalid or cancelled transaction, please try again');
  localStorage.setItem('sk_receiptForTransaction', '{"t1":"receipt"}');
  vi.advanceTimersByTime(5000);
  vi.useRealTimers();
  await settled();
  expect(reported()).toEqual(['t1']);
  expect(pending()).toEqual([]);
});
