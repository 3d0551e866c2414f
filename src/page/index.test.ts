// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../phone';

const phone = vi.hoisted(() => ({}) as { -readonly [Service in keyof Phone]: Phone[Service] });
vi.mock('../phone', () => ({ phone }));

const boot = vi.fn();

beforeEach(() => {
  localStorage.clear();
  boot.mockClear();
  vi.stubGlobal('FrameworkInit', { boot });
  vi.stubGlobal('AppConfig', {});
});

async function open(address: string): Promise<void> {
  vi.stubGlobal('location', new URL(address));
  vi.resetModules();
  await import('./index');
}

test.each([
  ['http://localhost:8000/', true],
  ['http://localhost:8999/', true],
  ['http://localhost:9000/', false],
  ['https://localhost/', false],
  ['http://127.0.0.1:8000/', false],
])('%s starts without a word from the phone: %s', async (address, atOnce) => {
  await open(address);
  expect(boot).toHaveBeenCalledTimes(atOnce ? 1 : 0);
  document.dispatchEvent(new Event('deviceready'));
  expect(boot).toHaveBeenCalledTimes(1);
});

test('launches of players are counted, those of a test lab are not', async () => {
  const logEvent = vi.fn(async () => {});
  const setEnabled = vi.fn(async () => {});
  phone.analytics = { logEvent, setEnabled } as never;
  await open('http://localhost:8000/');
  await open('http://localhost:8000/');
  phone.native = { isTestLab: true };
  await open('http://localhost:8000/');
  expect(logEvent.mock.calls).toEqual([['first_launch'], ['launch']]);
  expect(setEnabled.mock.calls).toEqual([[false]]);
});

test('a link brings its own data and none of the link before', async () => {
  await open('http://localhost:8000/');
  handleOpenURL('game://raid/7', { invite: 'x' });
  expect({ ...localStorage }).toEqual({ open_url: 'game://raid/7', open_url_data: '{"invite":"x"}' });
  handleOpenURL('game://shop');
  // An iPhone that ended the app meanwhile starts it with the way back from Facebook.
  handleOpenURL('fb1234://authorize#access_token=secret');
  expect({ ...localStorage }).toEqual({ open_url: 'game://shop' });
});
