import { expect, test } from 'vitest';
import { allCompleted, offerGroups, tierSteps } from './loyalty';

const loyalty_tiers = ['Bronze', 'Silver', 'Gold', 'Platinum'];

test.each([
  [0, 40, [100, 40, 0, 0], false],
  [0, undefined, [100, 0, 0, 0], false],
  [2, 40, [100, 100, 100, 40], false],
  [3, undefined, [100, 100, 100, 100], true],
])('on tier %i, with %s%% of the next, the steps are filled to %j', (tier, next, percents, done) => {
  const answer = { loyalty_tiers, tier, next_tier_percent: next };
  expect(tierSteps(answer).map(({ percent }) => percent)).toEqual(percents);
  expect(allCompleted(answer)).toBe(done);
});

test('offers stand below their tier, the lowest first', () => {
  const loyalty_offers = ['2', 0, 10].map((tier) => ({ tier, tier_name: '', offers: [] }));
  expect(offerGroups({ loyalty_offers }).map(({ tier }) => tier)).toEqual([0, 2, 10]);
});
