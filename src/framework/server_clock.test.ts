/*
 * Plays answers to a ServerClock under a faked phone clock and measures how far its time is from
 * the true one. `hear` sets the phone's time, teaches the clock one date header and gives the
 * remaining error.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { ServerClock } from './server_clock';

/** The server's time when it writes an answer that takes 200 ms each way. */
const NOON = Date.UTC(2030, 4, 5, 12);

afterEach(() => void vi.useRealTimers());

function hear(clock: ServerClock, written: number, error: number, header = new Date(written).toUTCString()) {
  vi.setSystemTime(written + 200 + error);
  clock.learn(header, written - 200 + error);
  return clock.serverNow() - (written + 200);
}

test.each([-7_200_000, 7_200_000, 86_400_000])('a phone that is %d ms off tells the true time', (error) => {
  vi.useFakeTimers();
  const clock = new ServerClock();
  // With the phone E ahead and part 0, the offset lies between -200 - E and 1200 - E; the middle,
  // 500 - E, leaves an error of 500 ms.
  for (const part of [0, 999, 400]) expect(Math.abs(hear(clock, NOON + part, error))).toBeLessThan(900);
  // Somebody sets it right.
  expect(Math.abs(hear(clock, NOON + 5000, 0))).toBeLessThan(900);
});

test('a good clock stays as it is, and so does one that hears nothing', () => {
  vi.useFakeTimers();
  const clock = new ServerClock();
  for (const part of [0, 999, 400]) expect(hear(clock, NOON + part, 0)).toBe(0);
  // An empty header teaches nothing, so the phone's own error shows in full.
  expect(hear(clock, NOON, 7_200_000, '')).toBe(7_200_000);
});
