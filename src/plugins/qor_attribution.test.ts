import { beforeEach, expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { QorAttribution } from './qor_attribution';
import { testBed } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const attribution = {
  delayInitToCheckForSearchAds: vi.fn(),
  setIdentity: vi.fn(),
  init: vi.fn(async (): Promise<Record<string, unknown>> => ({})),
  userCompletedAction: vi.fn(async () => {}),
};
const open = vi.fn();
globalThis.handleOpenURL = open;

beforeEach(() => {
  vi.clearAllMocks();
  Object.assign(phone, { device: { uuid: 'uuid' }, attribution, advertising: undefined });
});

test.each([
  [{ idfa: 'apple', limitAdTracking: false }, 'apple'],
  [{ idfa: '', aaid: 'google', limitAdTracking: false }, 'google'],
  [{ idfa: 'apple', limitAdTracking: true }, 'uuid'],
  [undefined, false],
])('the advertising information %j gives the id %s', async (info, id) => {
  Object.assign(phone, { advertising: info && { info: async () => info } });
  const module = new QorAttribution();
  module.init(testBed().framework);
  expect(module.getAdvertisingId()).toBe(false);
  await vi.waitFor(() => expect(module.getAdvertisingId()).toBe(id));
});

test('a link reaches the app before it hears that the session has started, and only once', async () => {
  const bed = testBed();
  bed.framework.hasFollowed = () => open.mock.calls.length > 0;
  bed.notify.mockImplementation(() => expect(open).toHaveBeenCalled());
  const answer = { '+non_branch_link': 'app://a', '~referring_link': 'app://b' };
  attribution.init.mockResolvedValueOnce(answer).mockResolvedValueOnce(answer);
  const module = new QorAttribution();
  module.init(bed.framework);
  await vi.waitFor(() => expect(bed.notify).toHaveBeenCalledWith('branch_boot_initialized', 'app'));
  expect(open).toHaveBeenCalledWith('app://a', answer);

  module.handleEvent('app_activating');
  await vi.waitFor(() => expect(bed.notify).toHaveBeenLastCalledWith('branch_resume_initialized', 'app'));
  expect(open).toHaveBeenCalledTimes(1);
});

test.each([
  ['refused', () => Promise.reject('offline'), 0],
  ['left without an answer', () => new Promise<never>(() => {}), 3000],
])('a service that is %s holds back no link of the phone itself', async (_how, init, wait) => {
  vi.useFakeTimers();
  attribution.init.mockImplementationOnce(init);
  const bed = testBed();
  const module = new QorAttribution();
  module.init(bed.framework);
  expect(module.isStarting()).toBe(true);
  await vi.advanceTimersByTimeAsync(wait);
  expect(bed.notify).toHaveBeenCalledExactlyOnceWith('branch_boot_initialized', 'app');
  expect(module.isStarting()).toBe(false);
  vi.useRealTimers();
});

test('reports only events that the service knows', () => {
  const module = new QorAttribution();
  module.init(testBed().framework);
  module.trackEvent('ATTRIBUTION_EVENT_LEVEL_UP', 5);
  module.trackEvent('LEVEL_UP');
  expect(attribution.userCompletedAction.mock.calls).toEqual([['ACHIEVE_LEVEL', { value: 5 }]]);
});
