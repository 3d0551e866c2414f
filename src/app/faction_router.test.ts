import { expect, test } from 'vitest';
import type { HomeFaction } from '../contract/shell';
import { destinationOf } from './faction_router';

const own = { in_faction: true, faction_id: 88 };

test.each([
  [{}, 'list'],
  [{ in_faction: false, requests: [] }, 'list'],
  [{ in_faction: false, requests: [{ id: 1 }] }, 'requests'],
  [{ requests: { 7: { id: 1 } } }, 'requests'],
  [{ in_faction: 1, faction_quest_active: true }, 'list'],
  [{ ...own, faction_quest_active: false }, 'quests'],
  [{ ...own, war: { is_enrolled: true, can_join: false } }, 'war'],
  [{ ...own, war: { is_enrolled: false, can_join: true } }, 'war'],
  [{ ...own, war: { is_enrolled: false, can_join: false } }, 'profile'],
  [{ ...own, war: false }, 'profile'],
])('%j leads to the %s', (summary, destination) => {
  expect(destinationOf(summary as HomeFaction)).toBe(destination);
});
