import { beforeEach, expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { QorFirebaseMessaging } from './qor_firebase_messaging';
import { testBed } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

type Handler = (payload: Record<string, unknown>) => void;
let [hear, tap]: Handler[] = [];
const push = {
  onMessage(handler: Handler) {
    hear = handler;
  },
  onBackgroundMessage(handler: Handler) {
    tap = handler;
  },
  onTokenRefresh() {},
  getToken: async () => 'token',
  requestPermission: vi.fn(async () => {}),
};
Object.assign(phone, { push });
const open = vi.fn();
globalThis.handleOpenURL = open;

beforeEach(() => vi.clearAllMocks());

test.each([
  [{ 'gcm.notification.data': '{"redirect":"boss/view/5/"}', data: '{"redirect":"other"}' }, 'boss/view/5/'],
  [{ data: '{"redirect":"chat/"}' }, 'chat/'],
  [{ data: { redirect: 'chat/' } }, 'chat/'],
  [{ redirect: 'gift/' }, 'gift/'],
  [{ data: '{"title":"Hello"}' }, undefined],
  [{ data: 'null' }, undefined],
  [{ data: 'not json' }, undefined],
])('the message %j opens %s once it is tapped', (payload, link) => {
  new QorFirebaseMessaging().init(testBed('ios').framework);
  hear!(payload);
  expect(open).not.toHaveBeenCalled();
  tap!(payload);
  expect(open.mock.calls).toEqual(link ? [[link]] : []);
});

test('only iPhones have to be asked whether messages may come', async () => {
  for (const target of ['android', 'amazon-fireos', 'ios'] as const) {
    const messaging = new QorFirebaseMessaging();
    messaging.init(testBed(target).framework);
    await messaging.askPushNotifsIos();
    expect(push.requestPermission).toHaveBeenCalledTimes(target === 'ios' ? 1 : 0);
  }
});

test("Amazon's devices get no token", async () => {
  const [amazon, android] = [new QorFirebaseMessaging(), new QorFirebaseMessaging()];
  amazon.init(testBed('amazon-fireos').framework);
  android.init(testBed('android').framework);
  await vi.waitFor(() => expect(android.getDeviceToken()).toBe('token'));
  expect(amazon.getDeviceToken()).toBeNull();
});
