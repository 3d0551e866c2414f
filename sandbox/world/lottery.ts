import { dice } from './dice';
import { eventState } from './events';
import type { Player } from './player';
import { DAY } from './time';
import type { World } from './world';

export const TICKET_PRICE = 2;
/** So many are sold to one player between two draws. */
export const MOST_TICKETS = 30;

const HIGHEST = 18;
const LENGTH = 5;
const FIRST_DRAW = 412;
/** Draws that can still be looked up, and tickets that still win. */
const KEPT = 7;

export interface Ticket {
  draw: number;
  numbers: string[];
}

export interface Lottery {
  tickets: Ticket[];
  /** The last draw that the player has had a free ticket for. */
  free: number;
  /** The credits that went into tickets, by draw. */
  paid: Map<number, number>;
  /** Draws whose tickets have been looked at. */
  validated: number[];
}

/** What of a ticket's price goes into the pot. */
const SHARE = 0.5;

const twoDigits = (number: number): string => String(number).padStart(2, '0');

/** The draw that tickets are sold for. */
export function currentDraw(world: World): number {
  const { left } = eventState(world, 'lotteryDraw');
  return FIRST_DRAW + Math.floor((world.now() + left - world.started) / DAY);
}

/** Grows until the draw, with whatever anybody spends on tickets. */
export function jackpot(world: World): number {
  const id = currentDraw(world);
  const others = (DAY - eventState(world, 'lotteryDraw').left) / 120;
  const paid = world.players.reduce((sum, { lottery }) => sum + (lottery.paid.get(id) ?? 0), 0);
  return 320 + Math.floor(others + paid * SHARE);
}

export const pastDraws = (world: World): number[] =>
  Array.from({ length: KEPT }, (_, index) => currentDraw(world) - 1 - index);

function draw(random: () => number): string[] {
  const left = Array.from({ length: HIGHEST }, (_, index) => index + 1);
  const drawn = Array.from({ length: LENGTH }, () => left.splice(Math.floor(random() * left.length), 1)[0]!);
  return drawn.sort((a, b) => a - b).map(twoDigits);
}

/** Always the same for the same draw. */
export const winningNumbers = (id: number): string[] => draw(dice(id * 7919));

export const isTicket = (numbers: string[]): boolean =>
  numbers.length === LENGTH &&
  new Set(numbers).size === LENGTH &&
  numbers.every((number) => /^\d\d$/.test(number) && Number(number) >= 1 && Number(number) <= HIGHEST);

export function addTicket(world: World, player: Player, numbers = draw(() => world.random())): Ticket {
  const ticket = { draw: currentDraw(world), numbers };
  player.lottery.tickets.push(ticket);
  return ticket;
}

/** From the last draw, with the first so many numbers right. */
export function luckyTicket(world: World, right: number): Ticket {
  const id = currentDraw(world) - 1;
  const winning = winningNumbers(id);
  const others = Array.from({ length: HIGHEST }, (_, index) => twoDigits(index + 1)).filter(
    (number) => !winning.includes(number),
  );
  return { draw: id, numbers: [...winning.slice(0, right), ...others.slice(right, LENGTH)].sort() };
}

export const ticketsFor = ({ lottery }: Player, id: number): Ticket[] =>
  lottery.tickets.filter((ticket) => ticket.draw === id);

/** Past draws with tickets that may have won. */
export const unvalidated = (world: World, player: Player): number[] =>
  pastDraws(world).filter(
    (id) => ticketsFor(player, id).length > 0 && !player.lottery.validated.includes(id),
  );

export const matches = ({ draw: id, numbers }: Ticket): number =>
  numbers.filter((number) => winningNumbers(id).includes(number)).length;

/** How many tickets of all players had so many right. */
export const matchesIn = (id: number) => ({
  draw_size: 320.5 + ((id * 37) % 400),
  match_1: 200 + ((id * 13) % 90),
  match_2: 80 + ((id * 7) % 40),
  match_3: 9 + (id % 11),
  match_4: id % 3,
  match_5: Number(id % 6 === 0),
});

/** What so many right numbers are worth. */
export const prizeFor = (
  world: World,
  right: number,
): { type: 'offer_points' | 'free_ticket'; value: number } | undefined =>
  right === 5
    ? { type: 'offer_points', value: jackpot(world) }
    : right === 4
      ? { type: 'offer_points', value: 50 }
      : right === 3
        ? { type: 'free_ticket', value: 1 }
        : right === 2
          ? { type: 'offer_points', value: 1 }
          : undefined;
