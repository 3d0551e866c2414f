import type { Words } from '../../../plugins/qor_language';
import type { AnyRecord } from '../../../plugins/record';
import { badgeText, type Count, integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { twoDigits } from './picks';

interface DrawnNumber {
  ticket_number?: number | string;
  number?: number | string;
  /** A class that marks the number. */
  status?: string;
}

/** What any answer of the lottery may say: that this player can't take part. */
export interface Refusal {
  lottery_closed?: boolean;
  valid_level_requirement?: unknown;
  invalid_lottery_version?: unknown;
  lottery_error_msg?: string;
}

export interface LotteryAnswer extends Refusal {
  lottery_data?: {
    current_jackpot?: Count;
    my_tickets_alert_number?: Count;
    ticket_count?: Count;
    last_draw_id?: Count;
    last_draw_winning_numbers?: DrawnNumber[];
    current_draw_id?: Count;
  };
  estimated_next_draw_in?: Count;
}

export interface PurchaseAnswer extends Refusal {
  txn_result?: unknown;
  purchased_tickets?: { ticket_numbers?: DrawnNumber[] }[];
  status?: string;
  /** How many credits are missing. */
  points_needed?: Count;
  msg?: string;
}

interface Draw {
  draw_id: Count;
  winning_numbers?: DrawnNumber[];
  tickets?: { tickets?: DrawnNumber[] }[];
}

export interface TicketsAnswer {
  lottery_draw_tickets?: { draw_id: Count }[];
  total_unvalidated_tickets?: Count;
  free_ticket?: { draw_id: Count; ticket_numbers?: DrawnNumber[] };
  user_lottery_tickets?: Draw[];
  unvalidated_user_tickets?: Draw[];
  current_draw_id?: Count;
  next_draw_in?: string;
}

/** How many tickets had so many numbers right, and what the jackpot was. */
export interface Matches {
  draw_size?: Count;
  match_1?: Count;
  match_2?: Count;
  match_3?: Count;
  match_4?: Count;
  match_5?: Count;
}

export interface DrawResult extends Matches {
  draw_id: Count;
  winning_number: Count;
}

export interface ValidationAnswer extends Refusal {
  winner?: boolean;
  winning_numbers?: DrawnNumber[];
  prize_table_draw_matches?: Matches;
  rewards?: { type: string; value: Count }[];
  reward_matches?: AnyRecord;
  validated_tickets?: Draw[];
}

export const balls = (numbers: DrawnNumber[] = []) =>
  numbers.map(({ ticket_number, number, status }) => ({
    number: twoDigits(ticket_number ?? number),
    status,
  }));

export const whole = (amount: unknown): number => Math.floor(Number(amount)) || 0;

/** Missing means met. */
export const isRefused = ({ valid_level_requirement, invalid_lottery_version }: Refusal): boolean =>
  trueLike(invalid_lottery_version) ||
  (valid_level_requirement !== undefined && !trueLike(valid_level_requirement));

export const isClosed = (answer: Refusal): boolean => answer.lottery_closed === true || isRefused(answer);

/** The server joins a draw's numbers into one, which loses a zero at its front: 105101218. */
export function splitDraw(winning_number: unknown, paddedLength: number): string[] {
  const text = String(winning_number);
  return (text.length === paddedLength ? `0${text}` : text).match(/../g) ?? [];
}

const drawRow = ({ draw_id, winning_numbers, tickets = [] }: Draw) => ({
  draw_id,
  winning: balls(winning_numbers),
  has_winning: Boolean(winning_numbers?.length),
  tickets: tickets.map((ticket) => ({ balls: balls(ticket.tickets) })),
});

export type DrawRow = ReturnType<typeof drawRow>;

export const drawRows = (draws: Draw[] = []): DrawRow[] => draws.map(drawRow);

/** With a free ticket to see first, no draw is chosen yet. */
export function ticketsPage(answer: TicketsAnswer) {
  const { lottery_draw_tickets = [], free_ticket, current_draw_id, next_draw_in } = answer;
  const chosen = free_ticket ? undefined : lottery_draw_tickets[0]?.draw_id;
  return {
    free: free_ticket && { draw_id: free_ticket.draw_id, balls: balls(free_ticket.ticket_numbers) },
    choices: lottery_draw_tickets,
    draws: drawRows(answer.user_lottery_tickets).map((row) => ({
      ...row,
      shown: String(row.draw_id) === String(chosen),
      next_draw_in: String(row.draw_id) === String(current_draw_id) && next_draw_in,
    })),
    unvalidated: drawRows(answer.unvalidated_user_tickets),
    waiting: badgeText(integer(answer.total_unvalidated_tickets) ?? 0),
  };
}

/** The prizes, from the jackpot down. Without a draw they have no winners to tell of. */
export function prizes(texts: Words<'lottery'>, matches?: Matches) {
  const size = matches && `${whole(matches.draw_size)} ${texts.fp}`;
  const rows = [
    { match: '5/5', prize: size ?? texts.jackpot, wins: matches?.match_5 },
    { match: '4/5', prize: `50 ${texts.fp}`, wins: matches?.match_4 },
    { match: '3/5', prize: texts.one_free_ticket, wins: matches?.match_3 },
    { match: '2/5', prize: `1 ${texts.fp}`, wins: matches?.match_2 },
  ];
  return { counted: Boolean(matches), rows: rows.map((row) => ({ ...row, matched: Number(row.wins) > 0 })) };
}

const ICONS = {
  offer_points: 'currency-credit',
  xp: 'currency-xp',
  free_ticket: 'icon-ticket',
  cash: 'currency-cash',
};
type Kind = keyof typeof ICONS;

const dollars = (amount: unknown): string =>
  `$${Number(amount).toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })}`;

export const wonRewards = ({ rewards = [] }: ValidationAnswer, texts: Words<'lottery'>) =>
  rewards
    .filter(({ type }) => type in ICONS)
    .map(({ type, value }) => ({
      icon: ICONS[type as Kind],
      amount: type === 'cash' ? dollars(value) : String(value),
      name: texts[`reward_${type as Kind}`],
    }));

export const isJackpot = ({ rewards, reward_matches }: ValidationAnswer): boolean =>
  Boolean(rewards && reward_matches && '5' in reward_matches);
