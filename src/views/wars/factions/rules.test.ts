import { expect, test } from 'vitest';
import { newHeader, takeHeader } from '../base/header_record';
import { prizesOf, ranksOf } from './lobby/reward';
import { factionWars, pointsText } from './mode';

const told = { war_ts: 1, eligible: true };

test.each([
  [{ rank: 16 }, 16, false],
  [{ division: { rank: '4', name: 'A' } }, 4, false],
  [{ rank: 16, division: { rank: 4, name: 'A' } }, false, { name: 'A', inside: 4, overall: 16 }],
])('the ranks of %j', (reward, one, both) => {
  expect(ranksOf({ ...told, ...reward })).toMatchObject({ one, both });
});

test('a reward tells whatever is set, and nothing else', () => {
  const reward = {
    ...told,
    rank: 12,
    offer: 0,
    xp: 15,
    cash: 23760,
    division: { name: 'A', rank: 4, xp: 9 },
  };
  expect(prizesOf(reward)).toEqual([
    { name: undefined, rank: 12, offer: 0, xp: '15', cash: '23,760' },
    { name: 'A', rank: 4, offer: undefined, xp: '9', cash: undefined },
  ]);
  expect(prizesOf({ ...told, rank: 30, division: { name: 'E', rank: 9, cash: 0 } })).toEqual([]);
});

test.each([
  ['12,345', '12,345'],
  ['1,234,567', '1.235m'],
  [7, '7'],
  [undefined, '0'],
])('war points of %s are written %s', (points, text) => {
  expect(pointsText(points)).toBe(text);
});

test('a faction without health is down until it respawns, and no attack says otherwise', () => {
  const now = 1_000_000;
  const down = takeHeader(factionWars, { health: 0, r_ts: 1_090 }, now, newHeader());
  expect(factionWars.isDown(down, now)).toBe(true);
  expect(factionWars.isDown(down, 1_090_000)).toBe(false);
  const back = (all: boolean) => takeHeader(factionWars, { health: 960, r_ts: false }, now, down, all);
  expect([false, true].map((all) => factionWars.isDown(back(all), now))).toEqual([true, false]);
});
