// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { CrateList, PastFind } from '../../../contract/loot';
import { crateShelves, isMaster, moreCrates, payoutReward } from './crates';

vi.mock('../../../ui/rewards', () => ({ itemReward: ({ src }: { src?: string }) => ({ picture: src }) }));

test('each offer has its own price, and master crates what the phone sells', () => {
  const prices = { '1_cost': 10, '2_cost': 20, '3_cost': 30, '4_cost': 40, '5_cost': 50, '6_cost': 60 };
  const pictures = { crate_src_1: '1', crate_src_2: '2', crate_src_3: '3', crate_src_3_3: '33' };
  const [master, advanced, novice] = crateShelves({ ...prices, ...pictures, dpp_crate_3_3: 'three' });
  expect(master!.offers.map(({ offer, cost, store }) => [offer, cost, store])).toEqual([
    [3, 30, undefined],
    [6, 60, 'three'],
  ]);
  expect([...advanced!.offers, ...novice!.offers].map(({ cost }) => cost)).toEqual([20, 50, 10, 40]);
  expect(crateShelves({} as CrateList)).toEqual([]);
});

test('the store takes the place of the second button', () => {
  const one = { crate_1_id: '3', crate_1_cost: 45, crate_1_qty: 1 };
  const crates = { ...one, crate_2_id: '6', crate_2_cost: 120, crate_2_qty: 3 };
  expect(moreCrates(crates).map(({ offer }) => offer)).toEqual(['3', '6']);
  expect(moreCrates({ ...crates, dpp_crate_id: 'one' })[1]).toEqual({ store: 'one' });
  expect(isMaster(crates)).toBe(true);
  expect(moreCrates(one).map(({ offer }) => offer)).toEqual(['3']);
});

const axe = {
  type: 'weapon',
  name: 'Axe',
  att: 3,
  def: 1,
  rarity_badge: '',
  class: 'rare',
  hide_arm: false,
} as const;

test.each<[PastFind, object]>([
  [
    { ...axe, src: 'https://cdn/axe.png', rarity: 'Rare', sub_title: 'Found seldom' },
    { note: 'Rare · Found seldom' },
  ],
  [{ ...axe, title: 'Rare', img: '<img class="big" src="https://cdn/axe.png">' }, { note: 'Rare' }],
  [{ ...axe, src: 'https://cdn/axe.png' }, { note: '' }],
])('what the history calls %j is shown with %j', (found, shown) => {
  expect(payoutReward(found)).toEqual({ picture: 'https://cdn/axe.png', rarity: 'rare', ...shown });
});
