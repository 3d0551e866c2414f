import { expect, test } from 'vitest';
import type { FactionMember } from '../../../contract/factions';
import { connections, ranks } from './members_page';

const person = (u_id: number | string) => ({ u_id, name: `Player ${u_id}` }) as FactionMember;
const members = { leader: person(1), officers: [person('2')], members: [person(3), person(4)] };

test.each([
  ['the leader', '1', [false, true, true]],
  ['an officer', 2, [false, false, true]],
  ['a member', 3, [false, false, false]],
  ['a visitor', 9, [false, false, false]],
])('%s may act on those below', (_, player, may_act) => {
  expect(ranks({ members }, player).map((rank) => rank.may_act)).toEqual(may_act);
});

test('without a leader or a list of officers nobody may act', () => {
  const { leader, members: plain } = members;
  expect(ranks({ members: { leader, members: plain } }, 1).some(({ may_act }) => may_act)).toBe(false);
  expect(ranks({ members: { officers: [leader], members: plain } }, 1).some(({ may_act }) => may_act)).toBe(
    false,
  );
  expect(ranks({}, 1)).toEqual([]);
});

test('connections come as a list or by their ids', () => {
  const found = connections({
    friends: [{ id: 5, tag: 'OWL' }],
    enemies: { 7: { id: 7, tag: 'ASH' } },
    con_flags: { 5: 'owl.png' },
  });
  expect(found.allies).toEqual([{ id: 5, tag: 'OWL', flag: 'owl.png' }]);
  expect(found).toMatchObject({ foes: [{ id: 7 }], connection_count: 2 });
});
