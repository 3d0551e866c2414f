import { afterEach, expect, test, vi } from 'vitest';
import { clearKept, keptFor } from './kept';
import { testBed } from './test_bed';

afterEach(() => {
  vi.useRealTimers();
});

test('records stay for their time, and for their player alone', () => {
  vi.useFakeTimers({ now: 1_000_000 });
  const bed = testBed();
  const pages = keptFor<string>('boards', 1200);
  const offers = keptFor<boolean>('boards_of_others', 60);
  pages.keep('world', 'old');
  pages.keep('world', 'new');
  offers.keep('ada', true);
  // It was made before it was remembered.
  pages.keep('friends', 'stale', 1000 - 1170);
  vi.advanceTimersByTime(31_000);
  expect([pages.read(), offers.read()]).toEqual([{ world: 'new' }, { ada: true }]);
  vi.advanceTimersByTime(31_000);
  expect([pages.read(), offers.read()]).toEqual([{ world: 'new' }, {}]);

  bed.player.user_id = 8;
  clearKept();
  expect(bed.stored).toEqual({});
  pages.keep('world', 'mine');
  expect(pages.read()).toEqual({ world: 'mine' });
});

test('what was kept under a clock that ran ahead is no longer fresh once it is set right', () => {
  vi.useFakeTimers({ now: 2 * 86_400_000 });
  testBed();
  const pages = keptFor<string>('boards', 1200);
  pages.keep('world', 'old');
  vi.setSystemTime(1000);
  expect(pages.read()).toEqual({});
  pages.keep('world', 'new');
  expect(pages.read()).toEqual({ world: 'new' });
});
