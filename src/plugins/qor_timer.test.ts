// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Callback } from '../framework/types';
import { QorTimer } from './qor_timer';
import type { Timer } from './timer';

const run = (fn: (timer: Timer) => void): Callback => ({
  execute: (extra) => fn((extra as [Timer])[0]),
  disable() {},
  destroy() {},
});

/** Adds a countdown and keeps what it did: seconds left at each tick, then `done`. */
function add(id: string, seconds: number | string, selector = '#a', context = '', unique = false) {
  const log: unknown[] = [];
  const progress = run((timer) => log.push(timer.secondsRemaining()));
  QorTimer.addTimer(
    seconds,
    selector,
    progress,
    run(() => log.push('done')),
    id,
    context,
    unique,
  );
  return log;
}

vi.useFakeTimers();

beforeEach(() => {
  document.body.innerHTML = '<b id="a"></b><b id="7_clock"></b>';
  for (const id of ['x', 'y', 'z']) QorTimer.deleteTimer(id);
  vi.runAllTimers();
});

test.each([
  [0, '0:00'],
  [5, '0:05'],
  [60, '1:00'],
  [3600, '1:00:00'],
  [3725, '1:02:05'],
  [86_400, '1:00:00:00'],
  ['183845', '2:03:04:05'],
  [-3, '0:00'],
])('%s seconds read %s', (seconds, text) => {
  expect(QorTimer.getFormattedTime(seconds)).toBe(text);
});

test.each([
  [3, [2, 1, 'done']],
  ['2.6', [2, 1, 'done']],
  [0, ['done']],
])('%s seconds tick down and complete once', (seconds, expected) => {
  const log = add('x', seconds);
  vi.advanceTimersByTime(10_000);
  expect(log).toEqual(expected);
  expect(QorTimer.getTimer('x')).toBeUndefined();
  expect(vi.getTimerCount()).toBe(0);
});

test('a tick that comes late takes off the seconds that the phone slept', () => {
  const long = add('x', 100);
  const due = add('y', 20);
  vi.advanceTimersByTime(1000);
  vi.setSystemTime(Date.now() + 30_000);
  const fresh = add('z', 5);
  vi.advanceTimersByTime(1000);
  expect(long).toEqual([99, 68]);
  expect(due).toEqual([19, 'done']);
  expect(fresh).toEqual([4]);
});

test('a countdown without an element on the page is dropped; one whose element leaves goes on', () => {
  const missing = add('x', 1, '#nowhere');
  const leaving = add('y', 1, '#7_clock');
  document.body.innerHTML = '';
  vi.advanceTimersByTime(1000);
  expect(missing).toEqual([]);
  expect(leaving).toEqual(['done']);
});

test('an element may belong to one countdown alone', () => {
  add('x', 9, '#a');
  expect(QorTimer.canAddTimer('#a')).toBe(true);
  expect(QorTimer.canAddTimer('#a', true)).toBe(false);
  QorTimer.deleteTimer('x');
  add('y', 9, '#a', '', true);
  expect(QorTimer.canAddTimer('#a')).toBe(false);
});

test('a change of context ends the countdowns of the others', () => {
  add('x', 9, '#a', 'home');
  add('y', 9, '#a', 'shop');
  add('z', 9, '#a');
  QorTimer.cleanupTimers('home');
  expect(['x', 'y', 'z'].map((id) => Boolean(QorTimer.getTimer(id)))).toEqual([true, false, true]);
});

test('callbacks may add and delete countdowns', () => {
  let added: unknown[] = [];
  const first = run(() => {
    QorTimer.deleteTimer('y');
    added = add('z', 2);
  });
  QorTimer.addTimer(1, '#a', null, first, 'x');
  const deleted = add('y', 1);
  vi.advanceTimersByTime(1000);
  expect([deleted, added]).toEqual([[], []]);
  vi.advanceTimersByTime(1000);
  expect(added).toEqual([1]);
});
