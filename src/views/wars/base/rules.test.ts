import { expect, test } from 'vitest';
import { changesOf, type HeaderFields, newHeader, takeHeader } from './header_record';
import { boardPlaces, rewardPlaces } from './ranks';
import { standingOf } from './standing';
import { mayRefresh } from './targets';

test.each([
  [{ killed: true, is_active: true, is_in: true }, 'killed_participant'],
  [{ killed: 'true', is_active: 1, is_in: 1 }, 'active_participant'],
  [{ killed: 1, is_active: true }, 'active_observer'],
  [{ is_active: false, is_in: true }, 'pending_participant'],
  [{ is_active: 'false', is_in: '0' }, 'potential_participant'],
])('%j is a %s', (header, standing) => {
  expect(standingOf(header)).toBe(standing);
});

const mode = {
  fields: ['health', 'stamina', 'st_curr', 'kills', 'time'] as const,
  counted: { health: 'hp', stamina: 'st', kills: 'kills' } as const,
};

test('a clock keeps its moment until a new figure sets it', () => {
  const first = takeHeader(mode, { time: 90, stamina: 7, st_curr: '30', score: 5 }, 1000, newHeader());
  expect(first).toMatchObject({ time: 90, stamina: 7, due: { war: 91_000, stamina: 31_000 } });
  expect(first).not.toHaveProperty('score');
  const later = takeHeader(mode, { stamina: 6 }, 9000, first);
  expect(later.due).toEqual(first.due);
  expect(takeHeader(mode, { st_curr: 20 }, 9000, later).due).toEqual({ war: 91_000, stamina: 29_000 });
  // A clock that nobody sets again leads on all the same.
  expect(takeHeader(mode, { stamina: 3 }, 91_000, later, true).due.war).toBe(92_000);
});

const nothing = { kills: undefined, health: undefined, killed: undefined, time: undefined, due: {} };

test.each<[what: string, news: HeaderFields, all: boolean, changed: object]>([
  ['an attack', { kills: false, health: 70 }, false, { health: 70 }],
  ['a look at the same war', { kills: 5, current_ts: '7' }, true, { kills: 5, current_ts: '7' }],
  [
    'a look at the same war',
    { time: false, killed: false },
    true,
    { time: undefined, killed: false, due: {} },
  ],
  ['a look at another war', { current_ts: 8 }, true, { ...nothing, current_ts: 8 }],
])('after %s that tells %j, the rest is as it was', (_what, news, all, changed) => {
  const war = { fields: [...mode.fields, 'killed', 'current_ts'] as const };
  const told = { kills: 4, health: 80, killed: true, current_ts: 7, time: 90 };
  const known = takeHeader(war, told, 0, newHeader(), true);
  expect(takeHeader(war, news, 0, known, all)).toEqual({ ...known, ...changed });
});

test('what should have happened by now is asked for ever more seldom', () => {
  const waits: number[] = [];
  let header = newHeader();
  for (const time of [0, 0, '0', 0, 0, 0, 0, 0, 30, 0]) {
    header = takeHeader(mode, { time }, 0, header, true);
    waits.push(header.due.war! / 1000);
  }
  expect(waits).toEqual([1, 2, 4, 8, 16, 32, 64, 64, 30, 1]);
});

test('only what can be counted flashes', () => {
  const before = { health: '1,200', stamina: 10, kills: '3', score: 1 };
  expect(changesOf(mode, before, { health: 950, stamina: 10, kills: '5', score: 9 })).toEqual([
    { box: 'hp', change: -250 },
    { box: 'kills', change: 2 },
  ]);
  expect(changesOf(mode, {}, { health: 5 })).toEqual([]);
});

test('the list can be refreshed again after five seconds', () => {
  const now = 100_000;
  expect([false, now - 5001, now + 60_000].map((last) => mayRefresh(last as number, now))).toEqual([
    true,
    true,
    true,
  ]);
  expect([now, now - 5000].some((last) => mayRefresh(last, now))).toBe(false);
});

test('rewards and boards give the first three a ribbon', () => {
  const places = (rows: { places: string; ribbon?: number }[]) =>
    rows.map(({ places, ribbon }) => (ribbon ? `ribbon ${ribbon}` : places));
  expect(places(rewardPlaces([1, '2', 3, 4, 10, 50].map((rank) => ({ rank }))))).toEqual([
    'ribbon 1',
    'ribbon 2',
    'ribbon 3',
    '4',
    '5 - 10',
    '11 - 50',
  ]);
  expect(places(rewardPlaces([{ rank: 1 }, { rank: 3 }]))).toEqual(['ribbon 1', '2 - 3']);
  expect(places(boardPlaces([1, 1, 3, 4].map((rank) => ({ rank }))))).toEqual([
    'ribbon 1',
    'ribbon 2',
    'ribbon 3',
    '4',
  ]);
});
