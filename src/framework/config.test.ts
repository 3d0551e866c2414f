/*
 * Checks how dotted keys are looked up, that callers cannot change the stored settings through
 * what they are given, and how the device decides the target. Each test makes its own framework;
 * the mocked phone is one shared object.
 */
import { expect, test, vi } from 'vitest';
import { phone } from '../phone';
import { createFramework } from './facade';

vi.mock('../phone', () => ({ phone: {} }));

/**
 * A function, so that each framework gets fresh objects and one test's changes cannot reach
 * another.
 */
const settings = () => ({
  version: '3.17.0.0',
  framework_settings: { debug: false, limit: 0, empty: '', nothing: null, hosts: { game: ['a', 'b'] } },
});

function configured() {
  const framework = createFramework();
  framework.extendConfigValues(settings());
  return framework;
}

// Present values come back even when they are 0, empty or null. False stands for a path that leads
// nowhere, including members that are merely inherited, such as `toString`.
test.each([
  ['version', '3.17.0.0'],
  ['framework.limit', 0],
  ['framework.empty', ''],
  ['framework.nothing', null],
  ['framework.hosts.game', ['a', 'b']],
  ['framework.', settings().framework_settings],
  ['framework', false],
  ['framework.missing', false],
  ['framework.debug.deeper', false],
  ['framework.toString', false],
  ['missing.allow_offline', false],
])('%s reads as %j', (key, value) => {
  expect(configured().config(key)).toEqual(value);
});

test('hands out copies and replaces blocks whole', () => {
  const framework = configured();
  framework.config('framework.hosts.game').push('c');
  framework.allConfig().version = 'changed';
  expect(framework.config('framework.hosts.game')).toEqual(['a', 'b']);
  expect(framework.config('version')).toBe('3.17.0.0');

  // The new block holds only `debug`, so `limit` is gone and reads as false.
  framework.extendConfigValues({ framework_settings: { debug: true } });
  expect(framework.config('framework.debug')).toBe(true);
  expect(framework.config('framework.limit')).toBe(false);
});

test.each([
  [undefined, undefined, 'web'],
  ['iOS', undefined, 'ios'],
  ['Android', undefined, 'android'],
  ['Android', {}, 'amazon-fireos'],
  ['Win32NT', undefined, 'web'],
])('a %s device (store: %j) is the target %s', (platform, amazonStore, target) => {
  // Undefined values are assigned too, which wipes the device and store of the row before.
  Object.assign(phone, { device: platform && { platform }, amazonStore });
  const framework = createFramework();
  expect(framework.currentTarget()).toBe(target);
  expect(framework.isNativeApp()).toBe(target !== 'web');
});
