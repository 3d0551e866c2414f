import { expect, test } from 'vitest';
import type { Boss } from '../../../contract/bosses';
import { canStep } from '../../../ui/chooser';
import { firstChoice, healRange, staminaRange } from './range';

const boss = (fields: Partial<Boss>) =>
  ({ type: 'coop', stamina: { normal: 4, power: 20 }, ...fields }) as Boss;
const least = { normal: 1, power: 5 };

test.each([
  ['a normal attack', boss({}), 'normal', 25, { min: 1, max: 4, step: 1 }],
  ['within what the player can hold', boss({}), 'normal', 3, { min: 1, max: 3, step: 1 }],
  ['a power attack, in whole steps', boss({}), 'power', 18, { min: 5, max: 15, step: 5 }],
  ['one size of power', boss({ stamina: { normal: 4, power: 5 } }), 'power', 25, { min: 5, max: 5, step: 5 }],
  ['a world boss', boss({ type: 'world' }), 'normal', 25, { min: 1, max: 1, step: 1 }],
  [
    'a world boss, as hit last',
    boss({ type: 'world', stamina: { normal: 4, power: 20, last_normal: 3 } }),
    'normal',
    25,
    { min: 3, max: 3, step: 1 },
  ],
] as const)('%s', (_what, record, kind, held, range) => {
  expect(staminaRange(record, kind, { least, held })).toEqual(range);
});

test.each([
  [35, { min: 10, max: 30, step: 10 }],
  [5, { min: 10, max: 10, step: 10 }],
  [200, { min: 10, max: 50, step: 10 }],
])('with %s energy at most, a party is healed within %j', (held, range) => {
  expect(healRange(boss({ energy: { min_heal_value: 10, max_heal_value: 50 } }), held)).toEqual(range);
});

test('a choice begins where the last one ended, and stays within its range', () => {
  const range = { min: 1, max: 3, step: 1 };
  expect([firstChoice(range, false), firstChoice(range, '2'), firstChoice(range, 4)]).toEqual([1, 2, 3]);
  expect([canStep(3, 1, range), canStep(1, -1, range), canStep(2, 1, range)]).toEqual([false, false, true]);
});
