import { expect, test } from 'vitest';
import { type ShopResult, shopResult, stockLeft } from './result';

test.each<[ShopResult, object]>([
  [
    { txn: true, purchase_type: 'offer', success_color: 'blue' },
    { success_color: 'yellow', is_offer: true },
  ],
  [
    { txn: true, purchase_type: 'loyalty' },
    { success_color: 'yellow', is_loyalty: true },
  ],
  [{ txn: true, purchase_type: 'cash', success_color: 'blue' }, { success_color: 'green' }],
  [
    { txn: true, success_color: 'blue' },
    { success_color: 'blue', is_offer: false },
  ],
  [
    { txn: true, purchase_type: 'barter' },
    { success_color: 'green', is_offer: false, is_loyalty: false },
  ],
  [{ txn: false, msg: 'Close&nbsp;Close&nbsp;up' }, { msg: 'Close&nbsp;up' }],
  [{ txn: '0', msg: 'Close&nbsp;up' }, { msg: 'up' }],
  [{ txn: true, att_diff: '+0', def_diff: '+3' }, { item_stats: { att_diff: '+0', def_diff: '+3' } }],
  [{ txn: true, att_diff: '+4' }, { item_stats: undefined }],
])('the result %j is shown with %j', (result, shown) => {
  expect({ item_stats: undefined, ...shopResult(result) }).toMatchObject(shown);
});

test('what is left of a rare thing is known once one was bought', () => {
  const bought = { txn: '1', id: 7, is_qty: 1, rem: 2 };
  expect(stockLeft(bought)).toEqual({ rows: 'bb_shop_rem_7', left: '2' });
  expect(stockLeft({ ...bought, rem: false })).toBe(false);
  expect(stockLeft({ ...bought, txn: false })).toBe(false);
  expect(stockLeft({ ...bought, is_qty: 0 })).toBe(false);
});
