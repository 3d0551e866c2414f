import { expect, test, vi } from 'vitest';
import { blockOrder, payPackRows } from './offers';

vi.mock('../../../ui/picture', () => ({ picture: (key: string) => key }));

test('what a link leads to stands first, and once', () => {
  expect(blockOrder('limited_time').slice(0, 3)).toEqual([
    'limited_time_offer_items',
    'credit_vault_offer_items',
    'promo_sale_offer_items',
  ]);
  expect(blockOrder('limited_time')).toHaveLength(blockOrder().length);
  expect(blockOrder('promo_sale')).toEqual(blockOrder());
});

const sale = { title: 'Sale', e_ts: 600 };

test('a sale shows as many packs as there is room for, with a large pile above 500 credits', () => {
  const pay_packs = [500, 501, 2].map((value) => ({
    id: value,
    title: '',
    cost: '$5',
    total_items_qty: 0,
    payout_array: { fp: { value }, items: [] },
    loyalty_points: 0,
  }));
  expect(payPackRows({ ...sale, pay_packs }, 2)).toMatchObject([
    { pile: 'fp_stack_no_shadow_1' },
    { pile: 'fp_stack_no_shadow_2' },
  ]);
  expect(payPackRows({ ...sale, pay_packs })).toHaveLength(3);
  expect(payPackRows(sale, 1)).toEqual([]);
});
