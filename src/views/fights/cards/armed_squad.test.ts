import { expect, test } from 'vitest';
import { tally } from './armed_squad';

test.each([
  [5, '5', 2, 'gained', true],
  ['4', 5, 0, '', false],
  ['5', 5, undefined, 'gained', false],
])('%j of %j with %j to spare', (count, max, spare, look, over) => {
  expect(tally(count, max, spare)).toEqual({ count, max, look, over });
});
