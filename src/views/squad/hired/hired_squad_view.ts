/*
 * Draws the page of those hired for pay: a list ordered by attack or defense with the locked ones
 * behind it, and a support list that grows page by page. The last answer is kept whole, so
 * switching the order needs no request, while more support is fetched and appended. A fresh answer
 * starts support over at its first page. The cards opened from here are handed `refresh`, so that
 * hiring or upgrading brings new data without losing the chosen order.
 */
import type { HiredMember, HiredSquad } from '../../../contract/squad';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { askOnce } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { html } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { rows } from '../../../ui/rows';
import { markTab } from '../../../ui/tabs';
import { SquadPage, type SquadTaps, squadTaps } from '../frame/squad_page';
import { strengthTable } from '../frame/strength';

/**
 * Also part of the answer's field names: 'def' reads `hired_squad_def_list`.
 */
type Order = 'atk' | 'def';

/** Those who fight for pay: who comes along, who waits in support, and who else could be hired. */
export class HiredSquadView extends SquadPage<'get_hired_squad_view_data/'> {
  override events: SquadTaps = {
    ...squadTaps,
    'click #bb_buy_generals_open': () =>
      openCard('hired_purchase', { generals: listOf(this.answer.generals), hired: this.refresh }),
    'click .hired-order': (_event, { dataset }) => this.showOrder(dataset.order as Order),
    'click .hired-member': (_event, { dataset }) => this.upgradeHired(dataset.id!),
    'click .load-more': (_event, button) => this.loadMore(button),
  };

  protected readonly source = 'get_hired_squad_view_data/';
  private answer!: HiredSquad;
  private support: HiredMember[] = [];
  private order: Order = 'atk';
  private page = 1;

  /**
   * Opening the page goes back to attack; `refresh` calls `renew` directly and so keeps the order.
   */
  override render(answer: HiredSquad): void {
    this.order = 'atk';
    this.renew(answer);
  }

  protected override renew(answer: HiredSquad): void {
    this.answer = answer;
    this.support = [];
    this.page = 1;
    const strength = strengthTable(
      'hired',
      [answer.attack_strength, answer.defense_strength],
      [answer.max_attack_strength, answer.max_defense_strength],
    );
    const page = QorLanguage.extend('squad', { ...answer, strength });
    this.showInSquad(html('hired_template', page), 'hired');
    // The frame has to be drawn before this, because the tab is looked up inside the page and the
    // lists are filled there.
    this.showOrder(this.order);
    this.addSupport(listOf(answer.hired_support_squad_list));
  }

  /** Who is best depends on what for. */
  private showOrder(order: Order): void {
    this.order = order;
    markTab(this.el.querySelector(`.hired-order[data-order="${order}"]`));
    const members = listOf(this.answer[`hired_squad_${order}_list`]);
    // Whoever has no `pa_id` is drawn as locked.
    const locked = listOf(this.answer.locked_hired?.items);
    rows('hired_squad_list_contents', [...members, ...locked], (one) =>
      'pa_id' in one ? memberCard(one, order === 'def') : html('hired_locked_template', one),
    );
  }

  private addSupport(members: HiredMember[]): void {
    this.support.push(...members);
    rows('hired_support_squad_list', members, (member) => memberCard(member), { append: this.page > 1 });
    // With a count of 25, the button stays at 10 loaded and hides at 25. An empty page hides it
    // too, which also ends the list when the answer has no count.
    const ended = members.length === 0 || this.support.length >= Number(this.answer.hired_support_count);
    this.el.querySelector('.load-more')?.toggleAttribute('hidden', ended);
  }

  private async loadMore(button: HTMLElement): Promise<void> {
    const reply = await askOnce(button, path('load_hired_support_squad', this.page + 1));
    if (reply.state !== 'answered' || !button.isConnected) return;
    // Moves on only after an answer, so a failed request can be repeated for the same page. If the
    // button has left the page meanwhile, the answer is dropped.
    this.page += 1;
    this.addSupport(listOf(reply.answer.hired_support_squad_list));
  }

  private upgradeHired(id: string): void {
    const { hired_squad_atk_list, hired_squad_def_list } = this.answer;
    // The id from the element is text, so ids are compared as text.
    const everybody = [...listOf(hired_squad_atk_list), ...listOf(hired_squad_def_list), ...this.support];
    const member = everybody.find(({ pa_id }) => String(pa_id) === id)!;
    openCard('hired_upgrade', { member, upgraded: this.refresh });
  }
}

const memberCard = (member: HiredMember, defends = false) =>
  html('hired_member_template', QorLanguage.extend('squad', { ...member, defends }));
