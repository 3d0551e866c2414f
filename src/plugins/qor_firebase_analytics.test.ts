import { expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { QorFirebaseAnalytics } from './qor_firebase_analytics';
import { testBed } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const logEvent = vi.fn(async (_name: string, _params: object) => {});
const setUserProperty = vi.fn(async () => {
  throw 'offline';
});
Object.assign(phone, { analytics: { logEvent, setUserProperty } });

test('values are cut to what the service takes, and its failures reported', async () => {
  const bed = testBed();
  const analytics = new QorFirebaseAnalytics();
  analytics.init(bed.framework);
  const long = 'x'.repeat(150);
  analytics.logEvent('event', { long, number: 5, missing: undefined });
  expect(logEvent).toHaveBeenCalledWith('event', {
    long: long.slice(0, 100),
    number: '5',
    missing: 'undefined',
  });

  analytics.setUserProperty('key', long);
  expect(setUserProperty).toHaveBeenCalledWith('key', long.slice(0, 36));
  await vi.waitFor(() =>
    expect(bed.err).toHaveBeenCalledWith('QorFirebaseAnalytics :: setUserProperty error', {
      error: 'offline',
      key: 'key',
      value: long.slice(0, 36),
    }),
  );
});
