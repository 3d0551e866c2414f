// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { CallbackSpec, Framework } from '../framework/types';
import { adoptFramework } from '../plugins/framework';
import { countdown } from './countdown';
import { byId } from './dom';

adoptFramework({
  newCallback: ({ fn, args }: CallbackSpec) => ({ execute: (extra: unknown[]) => fn(...args, ...extra) }),
} as unknown as Framework);

vi.useFakeTimers();

test('a countdown writes its time, replaces its namesake, and ends only on the page', () => {
  document.body.innerHTML = '<b id="clock"></b><b id="gone"></b>';
  const [replaced, done, lost] = [vi.fn(), vi.fn(), vi.fn()];
  countdown({ id: 'clock', element: 'clock', seconds: 2, done: replaced });
  countdown({ id: 'clock', element: 'clock', seconds: '62', done });
  countdown({ id: 'gone', element: 'gone', seconds: 2, done: lost });
  expect(byId('clock')?.textContent).toBe('1:02');
  vi.advanceTimersByTime(1000);
  expect(byId('clock')?.textContent).toBe('1:01');
  byId('gone')?.remove();
  vi.advanceTimersByTime(61_000);
  expect([replaced, done, lost].map((fn) => fn.mock.calls.length)).toEqual([0, 1, 0]);
  expect(byId('clock')?.textContent).toBe('0:00');

  countdown({ id: 'clock', element: 'clock', seconds: 62 });
  countdown({ id: 'clock', element: 'clock', seconds: undefined });
  vi.advanceTimersByTime(1000);
  expect(byId('clock')?.textContent).toBe('1:02');
});
