import { expect, test } from 'vitest';
import { canRefill, heals } from './gauges';

const FREE = 10;

test.each([
  ['at the limit', { en: 12, lvl: 28 }, true],
  ['above it', { en: 13, lvl: 28 }, false],
  ['above it, as a newcomer', { en: 13, lvl: 10 }, true],
  ['full, as a newcomer', { en: 60, lvl: 3 }, false],
])('energy %s', (_, player, can) => {
  expect(canRefill({ en_cutoff: 12, en_max: 60, ...player }, 'en', FREE)).toBe(can);
});

const prices = {
  cost: 500,
  formatted_cost: '500',
  raw_p_cost: 1500,
  formatted_p_cost: '1,500',
  raw_cash_flow: 500,
  canPHeal: false,
  medic_enabled: false,
  hp_timer: '1:00',
  hp_curr: 60,
};

test('the medic is paid to the last coin, and heals more where that is offered', () => {
  expect(heals(prices)).toMatchObject([{ price: '500', affordable: true }]);
  expect(heals({ ...prices, canPHeal: true })).toMatchObject([
    { affordable: true },
    { price: '1,500', affordable: false },
  ]);
});
