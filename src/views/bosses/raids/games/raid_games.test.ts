import { expect, test } from 'vitest';
import { checkpointWindow } from './raid_games';

const way = (count: number, complete: number) =>
  Array.from({ length: count }, (_, index) => ({
    req: index + 1,
    percent_complete: 0,
    is_complete: index < complete,
  }));

test.each([
  [5, 0, [1, 2, 3, 4, 5], 5],
  [6, 0, [1, 2, 3, 4, 5, 6], 5],
  [6, 4, [1, 2, 3, 4, 5, 6], 6],
  [10, 5, [3, 4, 5, 6, 7, 8], 5],
  [10, 10, [5, 6, 7, 8, 9, 10], 6],
])('of %i checkpoints with %i reached, some are shown', (count, complete, shown, marked) => {
  const seen = checkpointWindow(way(count, complete));
  expect(seen.map(({ req }) => req)).toEqual(shown);
  expect(seen.filter((one) => one.marked)).toHaveLength(marked);
});
