import { expect, test } from 'vitest';
import { cannedTable, cannedText } from './canned';

test('words are numbered as the server counts them, in lists and in records', () => {
  const table = cannedTable({ Greetings: ['Hello', 'Bye', 'Thanks'], Fights: { 5: 'Truce?' } });
  expect(table.map(({ entries }) => entries.map(({ idx }) => idx))).toEqual([['0,0', '0,1', '0,2'], ['1,5']]);
  expect(cannedText(table, '0,2:1,5')).toBe('Thanks  Truce?');
  // The table may have changed since.
  expect(cannedText(table, '0,1:1,0:4,1')).toBe('Bye');
  expect(cannedTable(false)).toEqual([]);
});
