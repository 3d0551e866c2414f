import { expect, test } from 'vitest';
import { bank as texts } from './bank.strings.json';
import { bankPage } from './bank_page';

test.each([
  [false, false, false],
  [true, false, texts.max_cash_threshold_msg],
  [false, true, texts.max_bank_threshold_msg],
  [true, true, texts.max_both_threshold_msg],
])('cash near the limit %s, bank near the limit %s', (max_cash_thresh, max_bank_thresh, warning) => {
  const page = bankPage({ bank: 60_000, max_cash_thresh, max_bank_thresh }, { deposit_fee: 10 }, texts);
  expect(page).toMatchObject({ bank: '$60,000', warning });
  expect(page.sections[1]!.note).toBe('There is a 10% Processing Fee per Deposit.');
});

test('a fee that nobody names is none', () => {
  expect(bankPage({}, {}, texts).sections[1]!.note).toContain(' 0% ');
});
