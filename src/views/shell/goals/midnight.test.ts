import { afterEach, expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import { keepNextReward, timeToMidnight, timeToReward } from './midnight';

afterEach(() => void vi.useRealTimers());

test("the next reward comes by the server's day, as soon as the server has told of it", () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 5, 6, 20) });
  testBed();
  expect(timeToReward()).toBe('17:40:00');
  keepNextReward(24_000);
  expect([timeToReward(), timeToMidnight()]).toEqual(['6:40:00', '17:40:00']);
  // And a day later again.
  vi.setSystemTime(new Date(2027, 0, 5, 13, 20));
  expect(timeToReward()).toBe('23:40:00');
});
