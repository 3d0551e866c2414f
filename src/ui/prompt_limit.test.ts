import { expect, test, vi } from 'vitest';
import type { Framework } from '../framework/types';
import { adoptFramework } from '../plugins/framework';
import { everyDays, oncePerDay, promptLimit } from './prompt_limit';

const stored = new Map<string, number>();
adoptFramework({
  getInteger: (key: string) => stored.get(key) ?? false,
  writeInteger: (key: string, value: number) => stored.set(key, value),
} as unknown as Framework);

vi.useFakeTimers();

test.each([
  ['daily', oncePerDay, '2026-03-04T23:59:30', '2026-03-04T23:59:59', '2026-03-05T00:00:00'],
  ['weekly', everyDays(7), '2026-03-04T12:00:00', '2026-03-11T11:59:59', '2026-03-11T12:00:00'],
])('a %s prompt waits its time', (key, rule, shown, early, due) => {
  const limit = promptLimit(key, rule);
  expect(limit.allows()).toBe(true);
  vi.setSystemTime(new Date(shown));
  limit.remember();
  vi.setSystemTime(new Date(early));
  expect(limit.allows()).toBe(false);
  vi.setSystemTime(new Date(due));
  expect(limit.allows()).toBe(true);
});
