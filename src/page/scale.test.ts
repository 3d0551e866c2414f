import { expect, test } from 'vitest';
import { scaleFor } from './scale';

test.each([
  [320, 568, 'Android', 1],
  [375, 667, 'iPhone', 1.17],
  [375, 667, 'Android', 1.165],
  [390, 844, 'iPhone', 1.22],
])('a screen of %i by %i (%s) grows the page by %f', (width, height, userAgent, scale) => {
  expect(scaleFor({ width, height }, userAgent)).toBe(scale);
});
