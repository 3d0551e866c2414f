import { expect, test } from 'vitest';
import { readList } from './refused';

test.each([
  [{ bosses: [] }, true, ''],
  [{ bosses: [], response: { txn: true } }, true, ''],
  [{ bosses: [], response: { txn: false, msg: 'Sold out' } }, false, 'Sold out'],
  [{ response: { msg: 'Sold out' } }, false, 'Sold out'],
  [{ txn: 'false', msg: 'Sold out' }, false, 'Sold out'],
  [false, false, ''],
])('%j is a new list: %s', (answer, success, message) => {
  expect(readList(answer)).toMatchObject({ success, message });
});
