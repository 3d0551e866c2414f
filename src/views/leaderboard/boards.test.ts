import { expect, test } from 'vitest';
import { boardRow, COLUMNS, FILTERS, firstPage, laterPage } from './boards';

const row = (name: string) => ({ name, uid: 7 });
const many = (count: number) => Object.fromEntries(Array.from({ length: count }, (_, i) => [i, row(`${i}`)]));

test('a list of the first answer holds no more than its page, in the order of its keys', () => {
  const own = row('me');
  const answer = {
    friends: { ...many(40), self_rank: { data: own }, sort: 'level' },
    world_battle: { 10: row('c'), 2: row('b'), sort: 'battle_kills' },
    faction_current: [row('f')],
  };
  expect(firstPage(answer, 'friends', '')).toMatchObject({ own, sort: 'level', rows: { length: 25 } });
  expect(firstPage(answer, 'world', 'battle').rows.map(({ name }) => name)).toEqual(['b', 'c']);
  expect(firstPage(answer, 'faction', 'current').rows).toHaveLength(1);
  expect(firstPage(answer, 'world', 'quest').rows).toEqual([]);
});

test('a later page is made of whatever has a place or a name', () => {
  const answer = {
    count: 2,
    page: 2,
    board: 'world',
    0: row('a'),
    1: { lvl: 9 },
    x: row('b'),
    self_rank: { data: row('me') },
  };
  expect(laterPage(answer)).toMatchObject({ rows: [row('a'), { lvl: 9 }, row('b')], own: row('me') });
});

test.each([
  [1, false, 'leaderboard_1'],
  [3, true, 'leaderboard_3'],
  [4, true, 'leaderboard_you'],
  [31, false, undefined],
])('rank %i (own: %s) has the ribbon %s', (rank, self, ribbon) => {
  expect(boardRow(self ? { self: 1 } : {}, rank, '')).toMatchObject({
    ribbon,
    name: 0,
    figures: ['0', '0', '0', '0'],
  });
});

test('every filter has its columns', () => {
  expect(
    Object.values(FILTERS)
      .flat()
      .filter((key) => !COLUMNS[key]),
  ).toEqual([]);
});
