import { expect, test } from 'vitest';
import type { ListedFaction } from '../../../contract/factions';
import { factionRow, listPage } from './list_page';

const others = [{ f_id: 1, tag: 'OWL', name: 'Night Owls', in_faction: '' } as ListedFaction];
const own = { f_id: 2, tag: 'NW', name: 'Ninth Wardens', in_faction: 0 } as ListedFaction;
const requests = [{ id: 3, tag: 'ASH', name: 'Ashfall', src: 'ash.png', qty: 9, div: 'Modern' }];

test.each([
  ['a loner', others, false, { may_create: true, has_pending_requests: true, user_faction: undefined }],
  ['a member', [...others, own], true, { may_create: false, has_pending_requests: false, requests: [] }],
  ['a member on a later page', others, true, { may_create: false, user_faction: undefined }],
])('what %s sees of the list', (_, factions, has_faction, seen) => {
  const page = listPage(
    { faction_list: { page: '2', page_count: 2, prev_pg: 1, next_pg: 0, factions }, requests },
    has_faction,
  );
  expect(page).toMatchObject({ page: 2, prev_pg: 1, next_pg: false, factions: others, ...seen });
});

test('a list that is hardly told is one page with nobody on it', () => {
  expect(listPage({}, false)).toMatchObject({ page: 1, max_pages: 1, next_pg: false, factions: [] });
});

test('the fields of a faction have either name', () => {
  const named = { f_id: 3, tag: 'ASH', name: 'Ashfall', flag: 'ash.png', size: 9, division: 'Modern' };
  const row = { id: 3, picture: 'ash.png', members: 9, division: 'Modern' };
  expect([factionRow(requests[0]!), factionRow(named)]).toMatchObject([row, row]);
});
