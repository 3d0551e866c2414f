import { expect, test } from 'vitest';
import { addTicket, hasRoom, inHand, isFull, type Picks, pick, removeTicket, ticketTexts } from './picks';

const rules = { length: 5, most: 10 };
const picking = (numbers: number[], from: Picks = [[]]): Picks =>
  numbers.reduce((picks, number) => pick(picks, number, rules), from);

test('a ticket takes five numbers in their order, no sixth, and gives each back', () => {
  const full = picking([7, 2, 15, 11, 18]);
  expect(ticketTexts(full)).toEqual(['07 02 15 11 18']);
  expect(pick(full, 3, rules)).toBe(full);
  expect(inHand(pick(full, 15, rules))).toEqual([7, 2, 11, 18]);
});

test.each([
  ['four numbers', picking([1, 2, 3, 4]), false, false],
  ['a full ticket', picking([1, 2, 3, 4, 5]), true, true],
  ['a new one', addTicket(picking([1, 2, 3, 4, 5]), rules), false, false],
  ['the tenth', Array.from({ length: 10 }, () => [1, 2, 3, 4, 5]), true, false],
])('with %s in hand', (_, picks, canBuy, canAdd) => {
  expect([isFull(picks, rules), hasRoom(picks, rules)]).toEqual([canBuy, canAdd]);
  expect(addTicket(picks, rules)).toHaveLength(picks.length + Number(canAdd));
});

test('a removed ticket brings the one before back; the only one is emptied', () => {
  const two = picking([6], addTicket(picking([1, 2, 3, 4, 5]), rules));
  expect(removeTicket(two)).toEqual([[1, 2, 3, 4, 5]]);
  expect(removeTicket(removeTicket(two))).toEqual([[]]);
});
