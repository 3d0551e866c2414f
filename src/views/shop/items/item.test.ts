import { expect, test } from 'vitest';
import type { Item, Price } from '../../../contract/items';
import { afterTrade, itemRow, itemsOf, later, offerRow, sortOffers } from './item';

const cash: Price = { price: '2,400', price_num: 2400, icon: 'cash', name_short: '' };
const credits: Price = { price: '5', price_num: 5, icon: 'credit', name_short: 'RC' };
const item = (more: Partial<Item> = {}): Item => ({
  id: 2,
  name: 'Crossbow',
  src: 'crossbow.png',
  type: 'weapon',
  att: '9 Attack',
  def: '2 Defense',
  own: '0',
  lvl: 'Level 1',
  level: 1,
  up: false,
  up_max: false,
  next: { src: '', lvl: 'Level 2', atk: 11, def: 2 },
  cost: cash,
  ...more,
});

test.each([
  ['for cash', {}, { buys: true, amounts: true }],
  ['for credits', { cost: credits }, { buys: false, amounts: false }],
  ['for credits, and can be sold', { cost: credits, sell: true }, { buys: false, amounts: true }],
  ['that nobody sells', { cost: undefined }, { buys: false, amounts: false }],
  ['of a later level', { locked: true }, { buys: false, amounts: false }],
])('an item %s is bought from its row or its card: %j', (_name, more, { buys, amounts }) => {
  const row = itemRow(item(more));
  expect([row.buys, row.has_amounts]).toEqual([buys, amounts]);
});

test('who holds a thing of a later level can use it', () => {
  const rowOf = (own: string) => itemRow(item({ locked: true, up: true, own }));
  expect(rowOf('1')).toMatchObject({ usable: true, upgrade: true });
  expect(rowOf('0')).toMatchObject({ usable: false, upgrade: false });
});

test('a row keeps the amount chosen last, and shows the bare values', () => {
  const row = itemRow(item(), 5);
  expect(row.amounts.filter(({ chosen }) => chosen)).toEqual([{ value: 5, chosen: true }]);
  expect([row.att_val, row.def_val]).toEqual(['9', '2']);
});

test('locked items of the type come first, each part in its order', () => {
  const list = [['a'], ['b', true], ['c'], ['d', true]].map(([name, locked]) =>
    item({ name, locked } as Item),
  );
  expect(itemsOf([...list, item({ type: 'vehicle' })], 'weapon').map(({ name }) => name)).toEqual([
    'b',
    'd',
    'a',
    'c',
  ]);
});

test('offers stand in the block of the first sort that fits', () => {
  const offers: Partial<Item>[] = [
    { exp: '2h', save: 0 },
    { exp: '2h', save: 5, rem: 3 },
    { rem: false },
    {},
    { exp: '1h' },
  ];
  const { limited_time, limited_qty, remaining } = sortOffers(
    offers.map((more, id) => item({ ...more, id })),
  );
  expect([limited_time, limited_qty, remaining].map((block) => block.map(({ id }) => id))).toEqual([
    [0],
    [1, 2],
    [3, 4],
  ]);
});

const gun = item({ rem: 1, sale_type: 'qty' });

test('the last one of a small stock is sold out once it is bought', () => {
  expect(offerRow(gun)).toMatchObject({ sold_out: false, stock: true });
  expect(offerRow(afterTrade(gun, { own: '1', rem: 0 }))).toMatchObject({
    sold_out: true,
    stock: false,
    own: '1',
  });
  expect(offerRow({ ...gun, rem: '0' })).toMatchObject({ sold_out: true, stock: false, price: undefined });
});

test.each([
  [{ exp: '2 days' }, '2 days'],
  [{ exp: '2 days', e_ts: 90 }, '0:00'],
  [{}, undefined],
])('an offer with %j says when it ends, before its clock ticks: %j', (more, ends) =>
  expect(offerRow(item(more)).ends).toBe(ends),
);

test('the clocks of an item go on while nobody sees its row', () => {
  const upgrade = { start: 100, finish: 700, current: 100, duration: 600 };
  const after = later(item({ e_ts: 90, upgrade }), 150);
  expect([after.e_ts, itemRow(after).running]).toEqual([0, { seconds: 450, duration: 600, percent: 25 }]);
  expect(offerRow(after)).toMatchObject({ expired: true, price: undefined });
  expect(later(item(), 150)).toEqual(item());
});

test('what a trade says nothing of stays as it was', () => {
  const owned = { ...gun, own: '3', up: true };
  expect(afterTrade(owned, { up: undefined })).toEqual(owned);
});
