import { expect, test } from 'vitest';
import { starsOf } from './job';

test.each([
  [0, 3, '---'],
  [1, 3, '*--'],
  ['2', '3', '**-'],
  [3, 5, '***'],
  [4, 5, ''],
  [undefined, 3, ''],
])('%j runs completed of %j show as "%s"', (current_completes, star_count, shown) => {
  const stars = starsOf({ current_completes, star_count });
  expect(stars.map(({ lit }) => (lit ? '*' : '-')).join('')).toBe(shown);
});
