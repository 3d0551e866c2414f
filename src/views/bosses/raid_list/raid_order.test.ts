import { expect, test } from 'vitest';
import type { Boss } from '../../../contract/bosses';
import { isShown, raidOrder } from './raid_order';

const raid = (hp: number | string | undefined, s_ts: number, num_helpers?: number): Boss =>
  ({
    type: 'raid',
    s_ts,
    health: hp === undefined ? undefined : { hp },
    raid_object: num_helpers === undefined ? null : { num_helpers },
  }) as Boss;

const raids = [raid(50, 300, 2), raid('0', 100, 9), raid(50, 200, 1), raid(80, 0)];

test.each([
  ['join', 'asc', [0, 1, 2, 3]],
  ['join', 'desc', [3, 2, 1, 0]],
  ['health', 'asc', [1, 0, 2, 3]],
  // Those alike keep their order.
  ['health', 'desc', [3, 0, 2, 1]],
  ['time', 'asc', [3, 1, 2, 0]],
  ['participants', 'desc', [1, 0, 2, 3]],
  ['nonsense', 'asc', [0, 1, 2, 3]],
])('raids by %s, %s', (sort, direction, order) => {
  expect(raidOrder([0, 1, 2, 3], raids, { sort, direction, filter: 'all' })).toEqual(order);
});

test.each([
  ['all', [true, true, true, true]],
  ['alive', [true, false, true, true]],
  ['defeated', [false, true, false, true]],
])('the filter "%s" keeps raids that nobody has started', (filter, shown) => {
  expect(raids.map((one) => isShown(one, filter))).toEqual(shown);
});
