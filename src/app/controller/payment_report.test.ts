import { expect, test } from 'vitest';
import type { Verdict } from '../../contract/shop';
import { readVerdict } from './payment_report';

test.each([
  [{ txn: true }, 'granted'],
  [{ txn: false, msg: 'Unknown receipt' }, 'refused'],
  [{ txn: 1 }, 'refused'],
  [{ txn: false, failed_fulfillment: true }, 'paid'],
  [{ txn: true, failed_fulfillment: true }, 'granted'],
  [{ msg: 'Busy' }, 'paid'],
  [{ txn: null }, 'paid'],
  [null, 'paid'],
])('%j means that the purchase is %s', (response, state) => {
  expect(readVerdict(response as Verdict | null)).toBe(state);
});
