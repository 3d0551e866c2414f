import { expect, test } from 'vitest';
import { ordinalSuffix, resultPage } from './result';

test.each([
  [1, 'st'],
  [2, 'nd'],
  [3, 'rd'],
  [4, 'th'],
  [11, 'th'],
  [12, 'th'],
  [21, 'st'],
  [22, 'nd'],
  [100, 'th'],
  [111, 'th'],
])('%i%s', (rank, suffix) => {
  expect(ordinalSuffix(rank)).toBe(suffix);
});

const ended = (rank: number, placed: number, closes = false) =>
  resultPage(
    {
      player_stats: { rank, placed, player_kills: 0, pinata_kills: 0 },
      payout_result: { lootchests: { result: true } },
    },
    closes,
  );

test.each([
  [1, 1, { look: 'winner', to_board: true, to_watch: false }],
  [2, 0, { look: 'defeat', to_board: true, to_watch: false }],
  [3, 1, { look: 'placed', to_board: false, to_watch: true }],
  [40, 0, { look: 'defeat', to_board: false, to_watch: true }],
])('rank %i, placed %i', (rank, placed, expected) => {
  expect(ended(rank, placed)).toMatchObject({
    ...expected,
    to_cases: true,
    to_next: true,
    close_button: false,
  });
});

test('what ended earlier can only be closed', () => {
  expect(ended(1, 1, true)).toMatchObject({
    close_button: true,
    to_board: false,
    to_watch: false,
    to_cases: false,
    to_next: false,
    has_tip: true,
  });
});

test('what the server leaves out is not shown', () => {
  const paid = (xp_payout?: string) => resultPage({ payout_result: { xp_payout } }, false).xp;
  expect([paid(), paid('0'), paid('12500')]).toEqual([false, false, '12,500']);
  expect(resultPage({}, false)).toMatchObject({
    look: false,
    fp: false,
    item_reward: false,
    lc_reward: false,
  });
});
