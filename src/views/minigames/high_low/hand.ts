import { type Count, integer, percentOf } from '../../../ui/numbers';
import type { Clock, Minigame, Winnings } from '../minigame';

export interface Card {
  /** The suit, from 1 to 4. The first two are red. */
  class: number | string;
  symbol: number | string;
}

export type Bet = 'higher' | 'lower';

/** What playing cards counts towards. */
export interface Achievement {
  image: string;
  text: string;
  completed: Count;
  count: Count;
}

export interface HighLowGame extends Minigame {
  achievement?: Achievement;
}

export interface HandAnswer {
  txn?: unknown;
  cards?: { dealer?: Card; player?: Card };
  achievement?: Achievement;
  game_timer?: Clock;
  process?: { game_won?: unknown };
  data?: { chips?: number | string; wins_earned?: number | string; wins_required?: number | string };
  payout?: { response_array?: Winnings };
  complete?: { response_message?: Winnings };
  msg?: { err?: string; msg?: string };
}

const SUITS = ['', 'icon-hearts', 'icon-diamonds', 'icon-clubs', 'icon-spades'];

export const cardFace = ({ class: suit, symbol }: Card) => ({
  symbol,
  suit: SUITS[Number(suit)],
  red: Number(suit) <= 2,
});

export interface WagerRange {
  wager: { min: number; max: number };
  /** Wagers that nobody takes. */
  invalid: number[];
}

/** The next wager up or down; undefined at the end of the range. */
export function nextWager(
  wager: number,
  by: 1 | -1,
  { wager: range, invalid }: WagerRange,
): number | undefined {
  const step = wager + by;
  const next = invalid.includes(step) ? step + by : step;
  return next >= range.min && next <= range.max ? next : undefined;
}

export type HandResult = 'win' | 'lose' | 'draw';

export function resultOf({ cards, process }: HandAnswer): HandResult {
  if (String(cards?.player?.symbol) === String(cards?.dealer?.symbol)) return 'draw';
  return process?.game_won ? 'win' : 'lose';
}

/** How the player's card stood to the dealer's. */
export const relationOf = (bet: Bet, result: HandResult): Bet =>
  (bet === 'higher') === (result === 'win') ? 'higher' : 'lower';

/** Hands won, of those that the round asks for. */
export function progressOf({ total_targets, targets_left }: Minigame) {
  const total = integer(total_targets) ?? 0;
  const wins = total - (integer(targets_left) ?? total);
  return { wins, total, percent: percentOf(wins, total) };
}
