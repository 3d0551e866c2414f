import type { Count } from '../../../contract/values';
import { findAll } from '../../../plugins/elements';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId, setText } from '../../../ui/dom';
import { draw, htmlWith, type Markup } from '../../../ui/markup';
import {
  addTicket,
  hasRoom,
  inHand,
  isFull,
  type Picks,
  pick,
  removeTicket,
  type TicketRules,
  ticketTexts,
  twoDigits,
} from './picks';

const part = htmlWith('lottery');

/** In credits. */
export const priceOf = (tickets: number): number => 2 * tickets;

/** The board with the numbers to choose from, and the ticket in hand below it. */
export class OwnPicks {
  private picks: Picks = [[]];
  private readonly rules: TicketRules = {
    length: Number(framework.config('lottery.lottery_number_column_max')) + 1,
    most: Number(framework.config('lottery.max_ticket_number')),
  };

  get price(): number {
    return priceOf(this.picks.length);
  }

  get tickets(): string[] {
    return ticketTexts(this.picks);
  }

  get complete(): boolean {
    return isFull(this.picks, this.rules);
  }

  board(draw_id?: Count): Markup {
    const count = Number(framework.config('lottery.select_numbers_max'));
    const numbers = Array.from({ length: count }, (_, index) => ({
      number: index + 1,
      label: twoDigits(index + 1),
    }));
    return part('my_own_picks_modal_template', { numbers, draw_id });
  }

  pick(number: number): void {
    this.picks = pick(this.picks, number, this.rules);
    this.show();
  }

  add(): void {
    this.picks = addTicket(this.picks, this.rules);
    this.show('ticket-next');
  }

  remove(): void {
    this.picks = removeTicket(this.picks);
    this.show('ticket-before');
  }

  /** Another ticket slides in from the side that it lies on. */
  show(from = ''): void {
    const { picks, rules } = this;
    const numbers = inHand(picks);
    for (const button of findAll('.lottery-number-select')) {
      const picked = numbers.includes(Number(button.dataset.number));
      button.classList.toggle('lottery-picked', picked);
      button.ariaPressed = String(picked);
    }
    const ticket = {
      at: `${picks.length}/${rules.most}`,
      positions: Array.from({ length: rules.length }, (_, index) => ({
        number: numbers[index] && twoDigits(numbers[index]),
      })),
      removable: picks.length > 1 || numbers.length > 0,
    };
    draw('lottery_strip', part('lottery_pick_template', ticket));
    if (from) byId('lottery_strip')?.firstElementChild?.classList.add(from);
    byId('new-button-span')?.toggleAttribute('disabled', !hasRoom(picks, rules));
    byId('buy-tickets-button-link')?.toggleAttribute('disabled', !this.complete);
    const text = QorLanguage.getDictionary('lottery');
    const word = picks.length > 1 ? text.ticket_plural : text.ticket;
    setText('lottery_order', `${text.buy} ${picks.length} ${word} ${text.for} ${this.price} ${text.fp}`);
  }
}
