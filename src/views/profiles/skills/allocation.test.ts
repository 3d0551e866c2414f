import { expect, test } from 'vitest';
import { Allocation } from './allocation';

test('points are spent by their price, shown by their worth, and sent once', () => {
  const choice = new Allocation(12);
  expect(choice.add('st', 5)).toBe(true);
  expect([choice.available, choice.canAdd('en', 5), choice.canAdd('st', 1)]).toEqual([2, false, true]);
  expect(choice.add('hp', 5)).toBe(false);
  expect(choice.add('hp', 1)).toBe(true);
  expect(choice.gain('hp')).toBe(10);
  expect(choice.add('st', 1)).toBe(false);
  expect(choice.take()).toEqual({ st: 5, hp: 1 });
  expect(choice.take()).toBeUndefined();
});
