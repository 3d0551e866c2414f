import { expect, test } from 'vitest';
import { thanksFor, toneOf } from './survey_texts';

test.each([
  [0, 'low', 'poor'],
  [3, 'low', 'poor'],
  [4, 'middle', 'poor'],
  ['6', 'middle', 'poor'],
  [7, 'high', 'midrange'],
  ['8', 'high', 'midrange'],
  ['9', 'high', 'high'],
])('a rating of %s looks %s and is thanked with "%s"', (rating, tone, text) => {
  expect(toneOf(Number(rating))).toBe(tone);
  expect(thanksFor(rating).text).toBe(text);
});

test('an answer without a rating is thanked too', () => {
  expect(thanksFor(undefined).text).toBe('thanks');
});
