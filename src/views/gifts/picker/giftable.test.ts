/*
 * Checks which allies giftable keeps and in which order, with mixed strings and numbers as input.
 */
import { expect, test } from 'vitest';
import type { Supporter } from '../../../contract/squad';
import { type AllyFilter, giftable } from './giftable';

/**
 * Cy belongs to both groups but can't get a gift, so id 3 is missing from every result. The level
 * '9' and the name 404 make sure that values are converted before they are compared.
 */
const allies = [
  { u_id: 1, name: 'bo', lvl: '9', recent_activity: 3, in_top: true, can_gift: true },
  { u_id: 2, name: 'Ann', lvl: 10, recent_activity: 1, in_faction: true, can_gift: true },
  { u_id: 3, name: 'Cy', lvl: 80, recent_activity: 9, in_top: true, in_faction: true, can_gift: false },
  { u_id: 4, name: 404, lvl: 2, recent_activity: 2, can_gift: true },
] as unknown as Supporter[];

test.each<[AllyFilter, string, number[]]>([
  ['all', 'name', [4, 2, 1]],
  ['all', 'lvl', [2, 1, 4]],
  ['all', 'recent_activity', [1, 4, 2]],
  ['top', 'name', [1]],
  ['faction', 'name', [2]],
])('of %s by %s', (filter, sort, ids) => {
  expect(giftable(allies, filter, sort).map(({ u_id }) => u_id)).toEqual(ids);
});
