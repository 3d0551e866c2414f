// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../../phone';
import { appActivating, appResigning } from './sleep';
import { startApp } from './test_bed';

const phone = vi.hoisted(() => ({ device: { platform: 'android', version: '7.1.1' } }) as Phone);
vi.mock('../../phone', () => ({ phone }));

let app: ReturnType<typeof startApp>;
const reload = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  app = startApp({ sounds_enabled: false });
  vi.stubGlobal('location', { reload });
  reload.mockClear();
});

test.each([
  [17_999, 0],
  [18_000, 1],
])('after %d s in the background the page starts anew %d times', async (seconds, times) => {
  appResigning();
  vi.advanceTimersByTime(seconds * 1000);
  appActivating();
  await vi.advanceTimersByTimeAsync(0);
  expect(reload).toHaveBeenCalledTimes(times);
});

test('a player who has left again meanwhile is not welcomed', async () => {
  const badge = () => vi.mocked(app.framework.plugin).mock.calls.length;
  let answer = () => {};
  Object.assign(phone, { network: { refresh: () => new Promise<void>((resolve) => (answer = resolve)) } });
  const back = appActivating();
  appResigning();
  answer();
  await back;
  expect(badge()).toBe(0);

  const again = appActivating();
  answer();
  await again;
  expect(badge()).toBe(1);
});
