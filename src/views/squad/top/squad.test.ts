import { expect, test } from 'vitest';
import type { Supporter, WholeSquad } from '../../../contract/squad';
import { firstSeen, isArmed, renewed } from './squad';

const ada = { u_id: 1, name: 'Ada', in_top: true, can_en_boost: true } as Supporter;
const brick = { u_id: 2, name: 'Brick', in_top: false } as Supporter;
const guard = { pa_id: 1, hired: true, in_top: false };
const answer = (fields: object) => fields as WholeSquad;
const squad = firstSeen(
  answer({
    alliance: [ada, guard],
    p_curr: 1,
    p_max: 2,
    att_tot: 10,
    top_alliance: [{ u_id: 1, csrc: 'ada.png' }, { empty: true }],
  }),
);

test.each([
  ['a further page joins', { alliance: [brick], p_curr: '2', p_max: '2' }, { members: [ada, guard, brick] }],
  [
    'whoever has left is gone once the page comes again',
    { alliance: [guard], p_curr: 1, p_max: 1 },
    { members: [guard], pages: 1 },
  ],
  [
    'one member is renewed in their place',
    { alliance: [{ ...ada, can_en_boost: false }], target_id: 1, p_curr: 1, p_max: 1 },
    { pages: 2, members: [{ can_en_boost: false }, guard] },
  ],
  [
    'somebody joins the top squad from a page that the answer lacks',
    {
      alliance: [],
      p_curr: 2,
      p_max: 2,
      top_alliance: [{ pa_id: 1, u_id: 1 }, { empty: true }],
      att_tot: 12,
    },
    {
      att_tot: 12,
      members: [
        { name: 'Ada', in_top: false },
        { pa_id: 1, in_top: true },
      ],
    },
  ],
  ['nothing but a figure has changed', { att_tot: 12 }, { ...squad, att_tot: 12 }],
  ['the list is told without its pages', { alliance: [ada] }, { members: [ada], pages: 2 }],
])('%s', (_what, fields, expected) => expect(renewed(squad, answer(fields))).toMatchObject(expected));

test.each([
  [{}, true],
  [{ weapon_count: '3', max_weapons: 3, slot_count: 4, armor_count: 2 }, true],
  [{ weapon_count: 3, max_weapons: 3, user_armed_count: 2, slot_count: 4 }, false],
])('%j is fully armed: %s', (stats, armed) => expect(isArmed(stats)).toBe(armed));
