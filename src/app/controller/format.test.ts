import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { testBed } from '../test_bed';
import {
  commaSplitNumber,
  compareVersions,
  formatNumber,
  formatTime,
  truncateNumber,
  validateEmail,
} from './format';

test.each([
  [999, {}, 999],
  [12.7, {}, 12],
  [9999, {}, 9999],
  ['10000', {}, '10.0k'],
  [12345, {}, '12.3k'],
  [9999, { comma_split: true }, '9,999'],
  [12345, { long_form: true }, '12.3 Thousand'],
  [100000, {}, '100k'],
  [999999, {}, '1.00m'],
  [999999999999999, { digit_count: 6 }, '1.00000q'],
  [1234567, { digit_count: 4 }, '1.235m'],
  [2.5e9, {}, '2.50b'],
  [7e12, { digit_count: 1 }, '7t'],
  [1e15, {}, '1.00q'],
  [-50000, {}, -50000],
  [1234567, { truncate: false }, 1234567],
  [1234567, { truncate: false, comma_split: true }, '1,234,567'],
  ['--', {}, '--'],
  [undefined, {}, undefined],
])('formatNumber(%j, %j) is %j', (value, options, text) => {
  expect(formatNumber<unknown>(value, options)).toBe(text);
});

test('what is no number has no unit', () => {
  expect(truncateNumber('12 days')).toEqual({ val: '12 days', short_form: false, long_form: false });
});

test.each([
  [0, '0'],
  [999, '999'],
  [123456, '123,456'],
  ['1234567', '1,234,567'],
])('commaSplitNumber(%j) is %s', (value, text) => {
  expect(commaSplitNumber(value)).toBe(text);
});

test.each([
  ['3.10.0', '3.9.9', 1],
  ['3.17', '3.17.0', -1],
  ['3.17.0.0', '3.17.0', 1],
  ['3.17.0', '3.17.0', 0],
  ['2.9', '3.0.1', -1],
  ['3.17.1b', '3.17.0', 1],
  [3, '3.0', false],
])('compareVersions(%j, %j) is %j', (a, b, order) => {
  expect(compareVersions(a, b)).toBe(order);
});

test.each([
  ['player@morvaine.test', true],
  ["o'neil.b+game_1@mail-host.co.uk", true],
  ['player@morvaine', false],
  ['pla yer@morvaine.test', false],
  ['spéciale@morvaine.test', false],
  ['a@b.test\n', false],
])('validateEmail(%j) is %s', (text, valid) => {
  expect(validateEmail(text)).toBe(valid);
});

describe('ages', () => {
  const now = 1_700_000_000;
  beforeEach(() => {
    testBed();
    vi.useFakeTimers({ now: now * 1000 });
  });
  afterEach(() => void vi.useRealTimers());

  test.each([
    [0, '1s'],
    [59, '59s'],
    [60, '1m'],
    [119, '1m'],
    [120, '2m'],
    [3599, '59m'],
    [7200, '2h'],
    [86399, '23h'],
    [172799, '1d'],
    [172800, '2d'],
    [-300, '5m'],
  ])('%d seconds ago reads %s', (age, text) => {
    expect(formatTime(now - age)).toBe(text);
  });
});
