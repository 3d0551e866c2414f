// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { setErrorHandlerFn } from './errors';
import { startApp } from './test_bed';

const sent = vi.fn();
let confirms: boolean;

const fail = (message: string) => window.onerror?.(message);
const reject = (reason: unknown) =>
  window.onunhandledrejection?.(Object.assign(new Event('unhandledrejection'), { reason }) as never);
const messages = () => sent.mock.calls.map(([message]) => message);

beforeEach(() => {
  localStorage.clear();
  sent.mockReset().mockImplementation((_message, _data, done) => confirms && done?.());
  globalThis.errorReporter = { error: sent, warning() {}, info() {} };
  startApp();
  setErrorHandlerFn();
});

test('an error is reported once, and those of promises too', () => {
  confirms = true;
  fail('broken');
  fail('broken');
  reject(new Error('broken promise'));
  expect(messages()).toEqual(['WindowOnError :: broken', 'WindowOnError :: broken promise']);
  setErrorHandlerFn();
  expect(sent).toHaveBeenCalledTimes(2);
});

test('what the service has not confirmed is sent once more at the next start', () => {
  confirms = false;
  fail('broken');
  setErrorHandlerFn();
  setErrorHandlerFn();
  expect(messages()).toEqual(['WindowOnError :: broken', 'WindowOnError (recovered) :: broken']);
});
