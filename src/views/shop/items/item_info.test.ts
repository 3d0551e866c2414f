import { expect, test } from 'vitest';
import { type Offered, obstacleTo } from './item_info';

const buyable = { level: 1, can_buy: { txn_result: 1 } } as const;

test.each<[Partial<Offered>, object]>([
  [{}, {}],
  [
    { locked: true, level: 12, rem: 0 },
    { closed: true, locked: { level: 12 } },
  ],
  [{ rem: false, e_ts: 0 } as const, { closed: true, sold_out: true }],
  [
    { rem: '2', e_ts: '0' },
    { closed: true, expired: true },
  ],
  [{ can_buy: { txn_result: 0, diff: '900' } }, { missing: '900' }],
  [{ can_buy: { txn_result: 0, error_code: '2' } }, { needs_income: true }],
])('what stands in the way of buying %j is %j', (stats, obstacle) => {
  expect(obstacleTo({ ...buyable, ...stats })).toEqual(obstacle);
});
