import type { Count } from '../../../contract/values';

/** Tickets whose numbers the player chooses. The last one is in hand; all before it are full. */
export type Picks = readonly (readonly number[])[];

export interface TicketRules {
  /** How many numbers a ticket has, and how many tickets go into one purchase. */
  length: number;
  most: number;
}

export const inHand = (picks: Picks): readonly number[] => picks.at(-1) ?? [];

const withInHand = (picks: Picks, numbers: readonly number[]): Picks => [...picks.slice(0, -1), numbers];

/** Takes a number onto the ticket, or off it again. A full one takes no more. */
export function pick(picks: Picks, number: number, { length }: TicketRules): Picks {
  const numbers = inHand(picks);
  if (numbers.includes(number)) {
    return withInHand(
      picks,
      numbers.filter((each) => each !== number),
    );
  }
  return numbers.length < length ? withInHand(picks, [...numbers, number]) : picks;
}

export const isFull = (picks: Picks, { length }: TicketRules): boolean => inHand(picks).length === length;

export const hasRoom = (picks: Picks, rules: TicketRules): boolean =>
  isFull(picks, rules) && picks.length < rules.most;

export const addTicket = (picks: Picks, rules: TicketRules): Picks =>
  hasRoom(picks, rules) ? [...picks, []] : picks;

/** The ticket before comes back into the hand. The only one is emptied. */
export const removeTicket = (picks: Picks): Picks => (picks.length > 1 ? picks.slice(0, -1) : [[]]);

export const twoDigits = (number: Count): string => String(number).padStart(2, '0');

/** As the server wants them: "07 02 15 11 18". */
export const ticketTexts = (picks: Picks): string[] =>
  picks.map((numbers) => numbers.map(twoDigits).join(' '));
