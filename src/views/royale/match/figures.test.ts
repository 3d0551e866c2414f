/*
 * Pins down the figures that the match screen derives from plain numbers: wear, payout, glow and
 * clock. The cases sit on or near the limits where a look changes. They call the deriving
 * functions directly, so no page is needed.
 */
import { expect, test } from 'vitest';
import type { MatchGear } from '../../../contract/royale_match';
import { cracksOf, metalOf, wearOf } from './gear';
import { glowOf } from './own_side';
import { runClock } from './panels';
import { payoutAt } from './payout';
import { playerWith, stranger } from './player';

// Quality 3 is gold until the item breaks at 0. Cracks start below 70, and the limits 40 and 10
// already belong to the worse step.
test.each([
  [100, 'br-durability-green', 'gold', ''],
  [70, 'br-durability-green', 'gold', ''],
  [69, 'br-durability-green', 'gold', 'br-eqn-item-broke-1'],
  [40, 'br-durability-orange', 'gold', 'br-eqn-item-broke-2'],
  [10, 'br-durability-orange', 'gold', 'br-eqn-item-broke-3'],
  [0, 'br-durability-red', 'crimson', 'br-eqn-item-broke-3'],
])('an item at %i %%', (durabilityPercent, wear, metal, cracks) => {
  const item = { durabilityPercent, quality: 3 } as MatchGear;
  expect([wearOf(item), metalOf(item), cracksOf(item)]).toEqual([wear, metal, cracks]);
});

test('a rank beyond the table is paid like its last row', () => {
  const payouts = { '1': '12,000', '2': '6,000', '3': '2,000' };
  // The bar shows how far the pay lies between least and most: (6,000 - 2,000) / (12,000 - 2,000)
  // is 40 %.
  expect(payoutAt(payouts, 2)).toEqual({ least: '2,000', now: '6,000', most: '12.00k', percent: 40 });
  expect(payoutAt(payouts, 50)).toMatchObject({ now: '2,000', percent: 0 });
});

// The opacity is the share that is lacking: vitality 10 of 50 gives 0.8. In the last row health
// wins although vitality lacks more.
test.each([
  [100, 50, 'br-health-low-glow-overlay', 0],
  [75, 50, 'br-health-low-glow-overlay', 0.25],
  [75, 10, 'br-vitality-glow-overlay', 0.8],
  [50, 10, 'br-health-low-glow-overlay', 0.5],
])('the edge of the screen at health %i and vitality %i', (health, vitality, look, opacity) => {
  const player = playerWith(stranger, { health, maxHealth: 100, vitality, maxVitality: 50 });
  expect(glowOf(player)).toEqual([look, expect.closeTo(opacity)]);
});

// State 0 shows the vehicle's run duration whatever time is left, state 1 rounds 6.1 seconds up to
// 7, and state 2 counts in minutes and stops at zero.
test.each([
  [0, 65_000, '12'],
  [1, 6_100, '7'],
  [2, 64_000, '1:04'],
  [2, -5, '0:00'],
])('the clock of a run in state %i with %i ms left', (state, left, shown) => {
  const currentVehicle = { name: 'Jeep', image: '', runDuration: 12 };
  const player = playerWith(stranger, { inventory: { currentVehicle, evading: { state } } });
  expect(runClock(player, left, 0)).toBe(shown);
});
