/*
 * Runs the lottery for a player: selling tickets, giving one free ticket per draw, showing draws
 * and paying out prizes. Tickets belong to a draw id; `currentDraw` names the one still open, and
 * the one before it is the last with results. Both ways of buying check the form and then meet in
 * `buy`. Prizes aren't paid when a draw ends but when the player validates that draw, which
 * `player.lottery.validated` records.
 */
import { text } from '../form';
import { addTo } from '../world/counts';
import { eventState } from '../world/events';
import { isOpen, unlockLevel } from '../world/features';
import {
  addTicket,
  currentDraw,
  isTicket,
  jackpot,
  MOST_TICKETS,
  matches,
  matchesIn,
  pastDraws,
  prizeFor,
  TICKET_PRICE,
  type Ticket,
  ticketsFor,
  unvalidated,
  winningNumbers,
} from '../world/lottery';
import type { Player } from '../world/player';
import { spell } from '../world/time';
import type { World } from '../world/world';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { stepMission } from './missions';

const listed = (numbers: string[]) => numbers.map((ticket_number) => ({ ticket_number }));

/**
 * Spread into the lottery page for everyone, so the message is there even if the level suffices;
 * the flag tells whether it matters.
 */
const locked = (player: Player) => ({
  valid_level_requirement: isOpen('lottery', player),
  lottery_error_msg: `The lottery opens at level ${unlockLevel('lottery')}.`,
});

/** A draw with the player's tickets; numbers that came up are marked. */
function drawWith(player: Player, id: number, drawn = true) {
  // For a draw still open no numbers are looked up, so the list stays empty and no ticket is
  // marked.
  const winning = drawn ? winningNumbers(id) : [];
  return {
    draw_id: id,
    winning_numbers: listed(winning),
    tickets: ticketsFor(player, id).map(({ numbers }) => ({
      tickets: numbers.map((number) => ({
        number,
        status: winning.includes(number) ? ('matched' as const) : ('' as const),
      })),
    })),
  };
}

/**
 * Every refusal comes before the first change, so a refused order costs nothing and adds no
 * ticket. `numbers` stays empty for quick picks.
 */
function buy({ world, player, picture }: PlayerAsk, count: number, numbers: string[][] = []) {
  const price = count * TICKET_PRICE;
  if (!isOpen('lottery', player)) return locked(player);
  // Tickets already held in this draw count: two below the limit, an order of 2 passes and an
  // order of 3 is refused as a whole.
  if (ticketsFor(player, currentDraw(world)).length + count > MOST_TICKETS) {
    return { status: 'purchased_exceed_limit' as const };
  }
  if (player.credits < price) return { points_needed: price - player.credits };
  player.spendCredits(price, 'lottery');
  const { paid } = player.lottery;
  const id = currentDraw(world);
  // Adds the credits spent to the sum kept for this draw.
  addTo(paid, id, price);
  // Without picked numbers `addTicket` gets `undefined`, the same as for a free ticket.
  const bought = Array.from({ length: count }, (_, index) => addTicket(world, player, numbers[index]));
  // The mission moves on once per ticket, not per order: five tickets make five steps.
  for (const _ of bought) stepMission(player, 9, picture);
  return {
    txn_result: true as const,
    purchased_tickets: bought.map((ticket) => ({ ticket_numbers: listed(ticket.numbers) })),
  };
}

/**
 * `free` holds the id of the draw that last gave a free ticket, so the next draw brings a new one
 * without any reset.
 */
export const hasFreeTicket = (world: World, player: Player): boolean =>
  isOpen('lottery', player) && player.lottery.free !== currentDraw(world);

function takeFreeTicket(world: World, player: Player): Ticket | undefined {
  if (!hasFreeTicket(world, player)) return undefined;
  // Marked at once, so that opening the page again during this draw adds no second ticket.
  player.lottery.free = currentDraw(world);
  return addTicket(world, player);
}

export const lotteryActions = answering<PlayerAsk>()({
  load_lottery_data({ world, player }) {
    const current_draw_id = currentDraw(world);
    const waiting = unvalidated(world, player).length;
    return {
      lottery_data: {
        current_jackpot: jackpot(world) + 0.5,
        my_tickets_alert_number: waiting,
        ticket_count: waiting,
        last_draw_id: current_draw_id - 1,
        last_draw_winning_numbers: listed(winningNumbers(current_draw_id - 1)),
        current_draw_id,
      },
      estimated_next_draw_in: eventState(world, 'lotteryDraw').left,
      ...locked(player),
    };
  },

  my_tickets_data({ world, player }) {
    // Must come before the draws are listed: the free ticket may be the player's only one in the
    // current draw, which would otherwise be filtered out.
    const free = takeFreeTicket(world, player);
    const current = currentDraw(world);
    const { left } = eventState(world, 'lotteryDraw');
    // The current draw comes first, and draws without a ticket of the player's are dropped.
    const draws = [current, ...pastDraws(world)].filter((id) => ticketsFor(player, id).length > 0);
    const waiting = unvalidated(world, player);
    return {
      lottery_draw_tickets: draws.map((draw_id) => ({ draw_id })),
      total_unvalidated_tickets: waiting.length,
      ...(free && { free_ticket: { draw_id: free.draw, ticket_numbers: listed(free.numbers) } }),
      user_lottery_tickets: draws.map((id) => drawWith(player, id, id !== current)),
      unvalidated_user_tickets: waiting.map((id) => drawWith(player, id)),
      current_draw_id: current,
      next_draw_in: spell(left),
    };
  },

  load_lottery_draw_results: ({ world }) => ({
    lottery_draw_tickets: pastDraws(world).map((draw_id) => ({
      draw_id,
      ...matchesIn(draw_id),
      // As a number it loses its first zero.
      winning_number: Number(winningNumbers(draw_id).join('')),
    })),
    draw_results_explained: 'How many tickets, counting all players, had that many numbers right.',
  }),

  buy_quick_picks(ask) {
    // A missing or odd value becomes 0 or NaN, which isn't among the sizes on sale.
    const count = Number(text(ask.form.numberOfTickets));
    return [1, 3, 5, 10].includes(count) ? buy(ask, count) : { msg: 'Choose how many tickets you want.' };
  },

  buy_manual_pick(ask) {
    const { ticket_numbers } = ask.form;
    // Each ticket arrives as one string with spaces between its numbers. Anything but a list
    // becomes an empty one, which is refused below.
    const picked = Array.isArray(ticket_numbers)
      ? ticket_numbers.map((numbers) => text(numbers).split(' '))
      : [];
    // One bad ticket refuses the whole order.
    const valid = picked.length > 0 && picked.length <= 10 && picked.every(isTicket);
    return valid ? buy(ask, picked.length, picked) : { msg: 'Choose five numbers for each ticket.' };
  },

  validate_tickets({ world, player, form }) {
    const id = Number(text(form.draw_id));
    // Only a draw still waiting pays. For others `tickets` stays empty, so a repeated request
    // shows the results but wins nothing.
    const due = unvalidated(world, player).includes(id);
    const tickets = due ? ticketsFor(player, id) : [];
    if (due) player.lottery.validated.push(id);
    const reward_matches: Record<string, number> = {};
    const won = { offer_points: 0, free_ticket: 0 };
    // Prizes add up by kind: two tickets with three right, each worth 2 points, give
    // `reward_matches` of 2 under 3 and `offer_points` of 4. Tickets without a prize appear in
    // neither.
    for (const ticket of tickets) {
      const right = matches(ticket);
      const prize = prizeFor(world, right);
      if (!prize) continue;
      reward_matches[right] = (reward_matches[right] ?? 0) + 1;
      won[prize.type] += prize.value;
    }
    if (won.offer_points) player.earnCredits(won.offer_points);
    // Tickets won this way leave `lottery.free` alone, so they don't use up the draw's own free
    // ticket.
    for (let free = won.free_ticket; free > 0; free--) addTicket(world, player);
    // Kinds that won nothing are dropped, and the player counts as a winner if one is left.
    const rewards = (['offer_points', 'free_ticket'] as const)
      .map((type) => ({ type, value: won[type] }))
      .filter(({ value }) => value > 0);
    return {
      winner: rewards.length > 0,
      winning_numbers: listed(winningNumbers(id)),
      prize_table_draw_matches: matchesIn(id),
      ...(rewards.length > 0 && { rewards }),
      reward_matches,
      validated_tickets: due ? [drawWith(player, id)] : [],
    };
  },
});
