import { expect, test } from 'vitest';
import { QorStats } from './qor_stats';
import { testBed } from './service_test_bed';

function start(stored?: unknown) {
  const bed = testBed();
  if (stored !== undefined) bed.stored.set('qor_stats_db::db', JSON.stringify(stored));
  const stats = new QorStats();
  stats.init(bed.framework);
  return { bed, stats };
}

test.each([
  [undefined, 2, 2],
  [undefined, 'abc', 0],
  [7, 'abc', 7],
  ['7', '3', 10],
  ['abc', 1, 1],
])('the count %j grows by %j to %d', async (before, step, after) => {
  const { stats } = start({ table: { key: before } });
  await stats.qIncrementCount('db', 'table', 'key', step);
  expect(await stats.qFetchCount('db', 'table', 'key')).toBe(after);
});

test('steps taken at once all count, and outlive the page', async () => {
  const { bed, stats } = start('damaged');
  await Promise.all([1, 2, 3].map((step) => stats.qIncrementCount('db', 'counts', 'key', step)));
  await stats.qUpdateAggregateEntry('db', 'lists', 'key', { ts: 1 });
  const next = new QorStats();
  next.init(bed.framework);
  expect(await next.qFetchCount('db', 'counts', 'key')).toBe(6);
  expect(await next.qFetchAggregatedEntries('db', 'lists', 'key')).toEqual([{ ts: 1 }]);
  expect(await next.qFetchCount('db', 'counts', 'other')).toBe(false);
});

test('a full storage leaves the counters of the page running', async () => {
  const { bed, stats } = start();
  bed.full = true;
  await stats.qIncrementCount('db', 'table', 'key', 1);
  expect(await stats.qFetchCount('db', 'table', 'key')).toBe(1);
});
