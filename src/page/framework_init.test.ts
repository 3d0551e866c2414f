// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../phone';
import { FrameworkInit } from './framework_init';

const phone = vi.hoisted(() => ({}) as Phone);
vi.mock('../phone', () => ({ phone }));

const script = { name: 'framework.js', toURL: () => 'https://localhost/__data__/framework.js' };
const device = {
  files: {
    dataDirectory: 'file:///data/',
    list: async (path: string) => (path === 'file:///data/scripts/' ? [script] : []),
  },
  native: { appVersion: '3.17', buildVersion: '42' },
} as Phone;
const known = { current_version: '3.17', build_version: '42' };
const rebuild = { force_local_only: 'true' };

const reload = vi.fn();
const booted = vi.fn();
const qInit = vi.fn();
/** What becomes of the script in the data folder. */
let outcome: 'load' | 'error';

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('location', { hostname: 'phone.test', reload });
  vi.stubGlobal('framework', { qInit });
  qInit.mockResolvedValue(true);
  outcome = 'load';
  document.body.innerHTML = '<div id="framework_code_container"></div>';
  new MutationObserver(([change]) => {
    vi.stubGlobal('framework', { qInit });
    change!.addedNodes[0]!.dispatchEvent(new Event(outcome));
  }).observe(document.getElementById('framework_code_container')!, { childList: true });
  install(device, known);
});

function install(services: Phone, stored: Record<string, string>): void {
  Object.assign(phone, { files: undefined, native: undefined }, services);
  localStorage.clear();
  for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
}

/** Starts the page, and tells how long it took until it ran or began anew. */
async function boot(settings: object = {}): Promise<number> {
  const started = Date.now();
  const ended = FrameworkInit.boot({ framework_settings: settings }, booted);
  await vi.runAllTimersAsync();
  await ended;
  return Date.now() - started;
}

const stored = () => ({ ...localStorage });

test.each<[string, Phone, before: object, mode: string, settings: object, after: object]>([
  ['in a browser', {}, {}, 'local', { local_only: true }, {}],
  ['in a browser where the last start failed', {}, rebuild, 'local', { local_only: true }, {}],
  ['for the first time', device, {}, 'local', { build_updated: true }, { ...known, ...rebuild }],
  [
    'after an update from the store',
    device,
    { ...known, build_version: '41' },
    'local',
    { build_updated: true },
    { ...known, ...rebuild },
  ],
  ['as on every day', device, known, 'updated', {}, known],
  [
    'after an update over the air',
    device,
    { ...known, remote_updated: 'true' },
    'updated',
    { remote_updated: true },
    known,
  ],
  [
    'after a failed start, or a change of content that was cut off',
    device,
    { ...known, ...rebuild },
    'local',
    { local_only: true },
    { ...known, ...rebuild },
  ],
])('%s', async (_start, services, before, mode, expected, after) => {
  install(services, before as Record<string, string>);
  const settings = {};
  await boot(settings);
  expect(booted).toHaveBeenCalledWith(framework, mode);
  expect(settings).toEqual({ build_updated: false, local_only: false, remote_updated: false, ...expected });
  expect(stored()).toEqual(after);
});

test('the updated copy is loaded from where the phone serves it', async () => {
  await boot();
  expect(document.querySelector<HTMLScriptElement>('#framework_script')?.src).toBe(script.toURL());
});

test.each<[string, fail: () => unknown]>([
  ['is missing', () => Object.assign(phone, { files: { ...device.files, dataDirectory: 'file:///empty/' } })],
  ['does not load', () => (outcome = 'error')],
  ['cannot start', () => qInit.mockRejectedValue('fs_init_error')],
  ['brings an app that fails', () => booted.mockImplementationOnce(() => expect.fail('broken app'))],
])('an updated copy that %s gives way to the shipped one at once', async (_why, fail) => {
  fail();
  expect(await boot()).toBeLessThan(100);
  expect(reload).toHaveBeenCalledTimes(1);
  expect(stored()).toEqual({ ...known, ...rebuild });
});

test('a release that fails at its first start is remembered, and reported from the copy that runs instead', async () => {
  install(device, { ...known, remote_updated: 'true', installed_release: '3.17.0.1' });
  outcome = 'error';
  await boot();
  const error = vi.fn((_message, _detail, done) => done(null));
  vi.stubGlobal('errorReporter', { error });
  await boot();
  await boot();
  const detail = '3.17.0.1 unable_to_load_framework error';
  expect(error.mock.calls).toEqual([
    ['FrameworkInit :: Unable to start a release', { detail }, expect.anything()],
  ]);
  expect(stored()).toMatchObject({ failed_release: '3.17.0.1' });

  // What a new build makes of it, only a new try can tell.
  localStorage.setItem('build_version', '41');
  await boot();
  expect(stored()).not.toHaveProperty('failed_release');
  vi.unstubAllGlobals();
});

test('a shipped copy that keeps failing starts anew more and more slowly, and is reported until that arrives', async () => {
  install({}, {});
  let arrives = false;
  const error = vi.fn((_message, _detail, done) => done(arrives ? null : 'offline'));
  vi.stubGlobal('errorReporter', { error });
  qInit.mockRejectedValue('module_load_error');
  const waits: number[] = [];
  for (let failure = 0; failure < 8; failure++) {
    arrives = failure > 0;
    waits.push((await boot()) / 1000);
  }
  expect(waits).toEqual([1, 2, 4, 8, 16, 32, 60, 60]);
  expect(reload).toHaveBeenCalledTimes(8);
  const report = { detail: 'unable_to_init_local_framework module_load_error' };
  expect(error.mock.calls).toEqual([
    ['FrameworkInit :: Unable to boot', report, expect.anything()],
    ['FrameworkInit :: Unable to boot', report, expect.anything()],
  ]);

  qInit.mockResolvedValue(true);
  await boot();
  qInit.mockRejectedValue('module_load_error');
  expect(await boot()).toBe(1000);
});

test('a full storage leads no phone round in circles', async () => {
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  outcome = 'error';
  await boot();
  await boot();
  expect(reload).toHaveBeenCalledTimes(1);
  expect(booted.mock.calls).toEqual([[framework, 'local']]);
  vi.restoreAllMocks();
});
