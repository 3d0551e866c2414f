import type { Hand, Minigame, PlayingCard } from '../../../contract/minigames';
import { integer, percentOf } from '../../../ui/numbers';

export type Bet = 'higher' | 'lower';

const SUITS = ['', 'icon-hearts', 'icon-diamonds', 'icon-clubs', 'icon-spades'];

export const cardFace = ({ class: suit, symbol }: PlayingCard) => ({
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

export function resultOf({ cards: { dealer, player } = {}, process }: Omit<Hand, 'txn'>): HandResult {
  if (dealer && String(dealer.symbol) === String(player?.symbol)) return 'draw';
  return process?.game_won ? 'win' : 'lose';
}

/** How the player's card stood to the dealer's. */
export const relationOf = (bet: Bet, result: HandResult): Bet =>
  (bet === 'higher') === (result === 'win') ? 'higher' : 'lower';

/** Hands won, of those that the round asks for. */
export function progressOf({
  total_targets,
  targets_left,
}: Pick<Minigame, 'total_targets' | 'targets_left'>) {
  const total = integer(total_targets) ?? 0;
  const wins = total - (integer(targets_left) ?? total);
  return { wins, total, percent: percentOf(wins, total) };
}
