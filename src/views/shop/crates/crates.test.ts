import { expect, test, vi } from 'vitest';
import { crateShelves, isMaster, moreCrates } from './crates';

vi.mock('../../../ui/rewards', () => ({}));

test('each offer has its own price, and master crates what the phone sells', () => {
  const prices = { '1_cost': 10, '2_cost': 20, '3_cost': 30, '4_cost': 40, '5_cost': 50, '6_cost': 60 };
  const [master, advanced, novice] = crateShelves({ ...prices, dpp_crate_3_3: 78 });
  expect(master!.offers.map(({ offer, cost, store }) => [offer, cost, store])).toEqual([
    [3, 30, undefined],
    [6, 60, 78],
  ]);
  expect([...advanced!.offers, ...novice!.offers].map(({ cost }) => cost)).toEqual([20, 50, 10, 40]);
});

test('the store takes the place of the second button', () => {
  const crates = { crate_1_id: '3', crate_1_cost: 45, crate_1_qty: 1, crate_2_id: '6' };
  expect(moreCrates(crates).map(({ offer }) => offer)).toEqual(['3', '6']);
  expect(moreCrates({ ...crates, dpp_crate_id: 77 })[1]).toEqual({ store: 77 });
  expect(isMaster(crates)).toBe(true);
});
