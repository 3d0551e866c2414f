import { expect, test } from 'vitest';
import type { LotteryDraw, LotteryRefusal, RefusedTickets } from '../../../contract/earnings';
import { isBought, isClosed, isJackpot, splitDraw, ticketsPage, wonRewards } from './lottery';
import { lottery as texts } from './lottery.strings.json';

test.each([
  ['105101218', '01 05 10 12 18'],
  [105101218, '01 05 10 12 18'],
  ['1011121318', '10 11 12 13 18'],
])('the draw %j shows %s', (number, shown) => expect(splitDraw(number, 9).join(' ')).toBe(shown));

const refusals: [LotteryRefusal, boolean][] = [
  [{}, false],
  [{ lottery_closed: true }, true],
  [{ lottery_closed: 1 as unknown as boolean }, false],
  [{ valid_level_requirement: true }, false],
  [{ valid_level_requirement: false }, true],
  [{ invalid_lottery_version: true }, true],
];
test.each(refusals)('%j keeps the player out: %s', (answer, closed) => expect(isClosed(answer)).toBe(closed));

test('a free ticket is shown before any draw', () => {
  const draw = (draw_id: number): LotteryDraw => ({ draw_id, winning_numbers: [], tickets: [] });
  const draws = {
    lottery_draw_tickets: [draw(2), draw(1)],
    total_unvalidated_tickets: 0,
    user_lottery_tickets: [draw(2), draw(1)],
    unvalidated_user_tickets: [],
    current_draw_id: 2,
    next_draw_in: '3h',
  };
  const shown = (answer: object) => ticketsPage({ ...draws, ...answer }).draws.map((draw) => draw.shown);
  expect(shown({})).toEqual([true, false]);
  expect(shown({ free_ticket: { draw_id: 2, ticket_numbers: [] } })).toEqual([false, false]);
  // Where nothing would be seen, there is nothing to choose.
  expect(shown({ user_lottery_tickets: [{ draw_id: 2 }, draw(1)] })).toEqual([true]);
});

test.each([
  [true, true],
  [1, true],
  [0, false],
  ['0', false],
  [undefined, false],
] as const)('tickets with the result %j are paid for: %s', (txn_result, bought) =>
  expect(isBought({ txn_result } as RefusedTickets)).toBe(bought),
);

test('cash is told to the cent; only five right numbers are the jackpot', () => {
  const won = { rewards: [{ type: 'cash' as const, value: '1200000.5' }], reward_matches: { 4: 1 } };
  expect(wonRewards(won, texts)[0]!.amount).toBe('$1,200,000.50');
  expect(isJackpot(won)).toBe(false);
  expect(isJackpot({ ...won, reward_matches: { 5: 1 } })).toBe(true);
  expect(isJackpot({ reward_matches: { 5: 1 } })).toBe(false);
  expect(isJackpot({ rewards: won.rewards, reward_matches: [] })).toBe(false);
});
