import { expect, test } from 'vitest';
import type { LocationData } from '../../../contract/quests';
import { currentLocation, nextLocation } from './location';

const places = [{ loc_id: '1' }, { loc_id: '2' }];

test.each<[string, unknown, (string | undefined)[]]>([
  ['on the way', { current: 1, loc_item: places }, ['1', '2']],
  ['at the last one', { current: '2', loc_item: places }, ['2', undefined]],
  ['nowhere', { current: 3, loc_item: places }, [undefined, undefined]],
  ['without a list', { current: 1, loc_item: false }, [undefined, undefined]],
  ['without any word of it', undefined, [undefined, undefined]],
])('%s', (_, data, expected) => {
  const told = data as LocationData | undefined;
  expect([currentLocation(told)?.loc_id, nextLocation(told)?.loc_id]).toEqual(expected);
});
