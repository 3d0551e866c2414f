import { expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import { QorLanguage } from '../../../plugins/qor_language';
import { discountRows, packRows } from './packs';
import { bought } from './receipt';
import { packContents } from './starter_pack';

vi.mock('../../../ui/picture', () => ({ picture: (key: string) => key, pictureAt: (path: string) => path }));
vi.spyOn(QorLanguage, 'fetch').mockImplementation((key) => key);
testBed();

const pack = { id: 1, value: 100, reg_value: 50, cost: '$5', reg_cost: '$9' };

test('each pack gets the pile of its place, the badge of its deal, and the old price only with a deal', () => {
  const rows = packRows(
    [
      { ...pack, flag: 'best_deal' },
      { ...pack, flag: 'odd' },
      { ...pack, has_deal: true },
    ],
    { icon_ids_per_num_offers: [3, 5, 7] },
  );
  expect(rows).toMatchObject([
    { icon: expect.stringContaining('unc_3.png'), badge: 'best_deal', reg_cost: undefined },
    { icon: expect.stringContaining('unc_5.png'), badge: undefined, reg_cost: undefined },
    { icon: expect.stringContaining('unc_7.png'), reg_value: 50, reg_cost: '$9' },
  ]);
});

test('a discount shows the largest pile first; a bonus is told by the amount, a discount by the price', () => {
  const deal = { ...pack, flag: 'discount_deal', percentage: 50 };
  const rows = discountRows([deal, { ...pack, flag: 'bonus_deal', percentage: 60 }, pack]);
  expect(rows).toMatchObject([
    { icon: 'fp_stack_2', badge: 'sale_corner_50', reg_cost: '$9', reg_value: undefined },
    { icon: 'fp_stack_1', badge: 'bonus_corner_60', reg_cost: undefined, reg_value: 50 },
    { icon: 'fp_stack_0', badge: undefined, reg_cost: undefined, reg_value: undefined },
  ]);
});

const bow = { image: 'bow.png', name: 'Bow', qty: 2, attack: 9, defense: 2 };
const pay_pack = {
  id: 1,
  title: '',
  cost: '$5',
  total_items_qty: 2,
  payout_array: { fp: { value: 30 }, items: [bow] },
  loyalty_points: 90,
};

test('a receipt lists what was bought; a pack lists its own things and nothing else', () => {
  const names = (receipt: Parameters<typeof bought>[0]) => bought(receipt).map(({ name }) => name);
  expect(names({ offer_points: 100, items: [bow] })).toEqual(['100 global.credit', 'Bow']);
  expect(names({ offer_points: 100, pay_pack })).toEqual(['Bow']);
  expect(names({ msg: 'Thanks', items: false })).toEqual([]);
});

test("a starter pack begins with its refills in the card's order", () => {
  const contents = packContents({
    cash: { value: 900 },
    energy: { value: 60 },
    items: [{ ...bow, inventory_type: 'weapon' }],
  });
  expect(contents.map(({ amount }) => amount)).toEqual(['+60', '+900', 'x2']);
});
