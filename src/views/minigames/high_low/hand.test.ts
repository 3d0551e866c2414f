import { expect, test } from 'vitest';
import { type Bet, nextWager, relationOf, resultOf } from './hand';

const range = { wager: { min: 1, max: 4 }, invalid: [3] };

test.each([
  [1, 1, 2],
  [2, 1, 4],
  [4, 1, undefined],
  [4, -1, 2],
  [1, -1, undefined],
] as const)('from a wager of %d, %d leads to %s', (wager, by, next) => {
  expect(nextWager(wager, by, range)).toBe(next);
});

type Hand = Parameters<typeof resultOf>[0];

const hand = (dealer: string, player: string, game_won = false): Hand => ({
  cards: { dealer: { class: 1, symbol: dealer }, player: { class: 3, symbol: player } },
  process: { game_won },
});

test('without the dealer’s card, the server says who won', () => {
  const player = { class: 3, symbol: '7' };
  expect(resultOf({ cards: { player }, process: { game_won: true } })).toBe('win');
});

test.each<[string, Hand, Bet, string, Bet?]>([
  ['equal cards, whatever the server calls it', hand('7', '7', true), 'higher', 'draw'],
  ['a bet that came true', hand('7', 'K', true), 'higher', 'win', 'higher'],
  ['a higher bet on a lower card', hand('7', '2'), 'higher', 'lose', 'lower'],
  ['a lower bet on a higher card', hand('7', 'A'), 'lower', 'lose', 'higher'],
])('%s', (_, answer, bet, result, relation) => {
  expect(resultOf(answer)).toBe(result);
  if (relation) expect(relationOf(bet, resultOf(answer))).toBe(relation);
});
