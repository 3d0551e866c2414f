import { expect, test } from 'vitest';
import type { ArmBlock, ArmSlot } from '../../../contract/items';
import { ownedRows, placeFor, slotsOf, sortedBy } from './arming';

const slot = (id: number, att = 0, def = 0, type?: 'lock'): ArmSlot => ({
  id,
  name: `${id}`,
  src: '',
  att,
  def,
  type,
});
const item = (id: number, att: number, def: number) => ({ id, name: `${id}`, src: '', att, def });

test.each([
  ['both places are taken', [slot(1), slot(2)], undefined, undefined],
  ['one of them is chosen', [slot(1), slot(2)], 1, '2'],
  ['one is empty', [slot(1), slot(0)], undefined, '0'],
  ['the only empty one is locked', [slot(1), slot(0, 0, 0, 'lock')], undefined, undefined],
  ['the locked one is chosen', [slot(1), slot(0, 0, 0, 'lock')], 1, undefined],
  ['it is armed already', [slot(9), slot(0)], undefined, undefined],
])('where an item goes when %s', (_name, slots, chosen, place) => {
  expect(placeFor(slots, '9', chosen)).toBe(place);
});

test('things are compared with the best that is armed', () => {
  const [crowbar] = ownedRows([slot(1, 15, 1), slot(2, 9, 3)], [item(3, 12, 3)]);
  expect(crowbar).toMatchObject({
    armed: false,
    att_diff: { text: '(-3)', look: 'lost' },
    def_diff: { text: '(+0)', look: 'gained' },
  });
});

test('equals keep their order when sorted', () => {
  const things = [item(1, 0, 7), item(2, 0, 4), item(3, 0, 7)];
  expect(sortedBy(things, 'def').map(({ id }) => id)).toEqual([1, 3, 2]);
});

test('each tab has its own places', () => {
  const arm: ArmBlock = {
    att: 1,
    def: 1,
    t_att: 2,
    t_def: 2,
    data: [{ i_data: [slot(1), slot(2)] }, { i_data: [slot(3)] }, { i_data: [slot(4)] }],
  };
  const ids = (['loadout', 'weapons', 'armor', 'vehicle'] as const).map((tab) =>
    slotsOf(arm, tab).map(({ id }) => id),
  );
  expect(ids).toEqual([[1, 2, 3, 4], [1, 2], [3], [4]]);
});
