import { expect, test } from 'vitest';
import type { ItemUpgrades } from '../../../contract/items';
import type { LandUpgrades } from '../../../contract/shop';
import { idlePlaces, idleTypes, withoutItem, withoutLand } from './running';

const upgrade = { start: 0, finish: 600, current: 10, duration: 600 };

test('a location is idle once its last upgrade has ended', () => {
  const place = (id: number) => ({ id, name: `${id}`, icon: '' });
  const running = (id: number, loc_id: string) => ({ id, loc_id, name: '', img: '', lvl: '', upgrade });
  let list: LandUpgrades = {
    txn: true,
    kit_qty: 0,
    locations: { active: [place(1), place(2)], idle: [place(3)] },
    upgrades: [running(11, '1'), running(12, '1'), running(21, '2')],
  };
  const idle = [11, 21, '12'].map((done) => {
    list = withoutLand(list, done);
    return idlePlaces(list).map(({ id }) => id);
  });
  expect(idle).toEqual([[3], [3, 2], [3, 1, 2]]);
});

test('without locations, none is idle', () => {
  expect(idlePlaces({ txn: true, kit_qty: 0 })).toEqual([]);
});

test('so is a type of items', () => {
  const running = (id: number) => ({ id, name: '', next: { lvl: '' }, upgrade });
  const none = { qty: 0 };
  const list: ItemUpgrades = {
    txn: true,
    types: ['weapon'],
    parts: { weapon: none, armor: none, vehicle: none, consumable: none },
    in_progress: { weapon: [running(1), running(2)], armor: false, vehicle: false, consumable: false },
  };
  const one = withoutItem(list, 'weapon', '1');
  expect(idleTypes(one)).toEqual(['armor', 'vehicle', 'consumable']);
  expect(idleTypes(withoutItem(one, 'weapon', 2))).toEqual(['armor', 'vehicle', 'consumable', 'weapon']);
});
