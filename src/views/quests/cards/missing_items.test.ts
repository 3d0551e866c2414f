import { expect, test } from 'vitest';
import type { QuestItem } from '../../../contract/quests';
import { shoppingList } from './missing_items';

const item = (name: string, need: number | string, more: Partial<QuestItem> = {}): QuestItem => ({
  id: name,
  name,
  src: '',
  qty: 3,
  is_short: Number(need) > 0,
  need,
  cost: '100',
  upkeep: 0,
  link: '',
  ...more,
});

test('the list holds what is missing, and all that it costs', () => {
  const list = shoppingList([item('Crowbar', '2'), item('Jeep', 0), item('Vest', 1, { cost: 50 })]);
  expect(list.missing.map(({ name, count }) => [name, count])).toEqual([
    ['Crowbar', 2],
    ['Vest', 1],
  ]);
  expect(list).toMatchObject({ can_buy: true, sum: 250 });
});

test('what a server leaves out is neither missing nor hard to get', () => {
  const { need, ...crowbar } = item('Crowbar', 2);
  const { link, cost, ...jeep } = item('Jeep', 1);
  expect(shoppingList([crowbar, jeep])).toMatchObject({ missing: [{ name: 'Jeep' }], can_buy: true, sum: 0 });
  expect(shoppingList(undefined).missing).toEqual([]);
});

test('one thing that nobody sells sends the player to the job that brings it', () => {
  const mask = item('Mask', 1, { link: 'quests/item/22#' });
  const light = item('Light', 0, { link: 'quests/item/23#' });
  expect(shoppingList([mask, light, item('Crowbar', 1)])).toMatchObject({
    can_buy: false,
    first_quest: 'quests/item/22#',
  });
  expect(shoppingList([light, item('Crowbar', 1)])).toMatchObject({ can_buy: true, sum: 100 });
});
