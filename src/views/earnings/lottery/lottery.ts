import type {
  BoughtTickets,
  DrawnNumber,
  LotteryDraw,
  LotteryMatches,
  LotteryRefusal,
  LotteryTickets,
  MarkedNumber,
  RefusedTickets,
  ValidatedTickets,
} from '../../../contract/earnings';
import type { Count, List } from '../../../contract/values';
import { listOf, some } from '../../../plugins/given';
import type { Words } from '../../../plugins/qor_language';
import { badgeText, integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { twoDigits } from './picks';

export const balls = (numbers?: List<DrawnNumber | MarkedNumber>) =>
  listOf(numbers).map((each) =>
    'number' in each
      ? { number: twoDigits(each.number), status: each.status }
      : { number: twoDigits(each.ticket_number) },
  );

export const whole = (amount: Count): number => Math.floor(Number(amount)) || 0;

/** Missing means met. */
export const isRefused = ({ valid_level_requirement, invalid_lottery_version }: LotteryRefusal): boolean =>
  trueLike(invalid_lottery_version) ||
  (valid_level_requirement !== undefined && !trueLike(valid_level_requirement));

export const isClosed = (answer: LotteryRefusal): boolean =>
  answer.lottery_closed === true || isRefused(answer);

export const isBought = (answer: BoughtTickets | RefusedTickets): answer is BoughtTickets =>
  trueLike(answer.txn_result);

/** The server joins a draw's numbers into one, which loses a zero at its front: 105101218. */
export function splitDraw(winning_number: Count, paddedLength: number): string[] {
  const text = String(winning_number);
  return (text.length === paddedLength ? `0${text}` : text).match(/../g) ?? [];
}

const drawRow = ({ draw_id, winning_numbers, tickets }: LotteryDraw) => ({
  draw_id,
  winning: balls(winning_numbers),
  has_winning: listOf(winning_numbers).length > 0,
  tickets: listOf(tickets).map((ticket) => ({ balls: balls(ticket.tickets) })),
});

export type DrawRow = ReturnType<typeof drawRow>;

/** Without tickets there is nothing to tell of a draw. */
export const drawRows = (draws: List<LotteryDraw> | undefined): DrawRow[] =>
  listOf(draws)
    .filter(({ tickets }) => tickets)
    .map(drawRow);

/** With a free ticket to see first, no draw is chosen yet. */
export function ticketsPage(answer: LotteryTickets) {
  const { free_ticket, current_draw_id, next_draw_in } = answer;
  const draws = drawRows(answer.user_lottery_tickets);
  const told = new Set(draws.map(({ draw_id }) => String(draw_id)));
  const choices = listOf(answer.lottery_draw_tickets).filter(({ draw_id }) => told.has(String(draw_id)));
  const chosen = free_ticket ? undefined : choices[0]?.draw_id;
  return {
    free: free_ticket && { draw_id: free_ticket.draw_id, balls: balls(free_ticket.ticket_numbers) },
    choices,
    draws: draws.map((row) => ({
      ...row,
      shown: String(row.draw_id) === String(chosen),
      next_draw_in: String(row.draw_id) === String(current_draw_id) && next_draw_in,
    })),
    unvalidated: drawRows(answer.unvalidated_user_tickets),
    waiting: badgeText(integer(answer.total_unvalidated_tickets) ?? 0),
  };
}

/** The prizes, from the jackpot down. Without a draw they have no winners to tell of. */
export function prizes(texts: Words<'lottery'>, matches?: LotteryMatches) {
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

const dollars = (amount: Count): string =>
  `$${Number(amount).toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 })}`;

export const wonRewards = ({ rewards }: Pick<ValidatedTickets, 'rewards'>, texts: Words<'lottery'>) =>
  listOf(rewards)
    .filter(({ type }) => type in ICONS)
    .map(({ type, value }) => ({
      icon: ICONS[type as Kind],
      amount: type === 'cash' ? dollars(value) : String(value),
      name: texts[`reward_${type as Kind}`],
    }));

export const isJackpot = ({
  rewards,
  reward_matches,
}: Pick<ValidatedTickets, 'rewards' | 'reward_matches'>): boolean =>
  Boolean(rewards && '5' in (some(reward_matches) ?? {}));
