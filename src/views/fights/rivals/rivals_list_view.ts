/*
 * Draws one screen for two kinds of list: top rivals, or the ambushes and traps waiting for them.
 * Both tabs and the batch removal go through load, which asks the server and hands the answer to
 * render for a full redraw. Smaller actions touch just a part: further rivals are appended, and a
 * removed ambush or trap redraws its row. The entries behind those rows are kept in surprises
 * between taps, and the chosen age in days outlives each redraw.
 */
import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { openScreen } from '../../../app/open_screen';
import type { ActionPath, AnswerTo } from '../../../contract';
import type { Rival, Surprise } from '../../../contract/fights';
import type { Count } from '../../../contract/values';
import { listOf, told } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { askOnce } from '../../../ui/action';
import { draw, drawLast, html, htmlWith } from '../../../ui/markup';
import { figure } from '../../../ui/numbers';
import { path } from '../../../ui/path';
import { redrawRow, rows } from '../../../ui/rows';
import { BattleListItemView } from '../list/battle_list_item_view';
import { batchDeleteText, chooseDays } from './batch_delete';

const part = htmlWith('counters');

/** Whom the player keeps fighting, and what waits for them. */
export class RivalsListView extends BattleListItemView {
  override events: Taps<RivalsListView> = {
    ...BattleListItemView.taps,
    'click .rivals-show-top': 'loadTopRivals',
    'click .counterattacks-show-top': 'loadCounterattacks',
    'click .more-rivals': 'moreRivals',
    'click .bb_go_battle': 'goToBattle',
    'click .remove-counter-action': 'removeCounterTrap',
    'click #bb_trap_del_open': 'toggleBatchDelete',
  };

  protected readonly list_name = 'RivalsListView';
  /** How old an ambush has to be for the batch to take it. */
  private trap_del_days_selected = 7;
  /**
   * The entries behind the rows on screen, replaced at every render. removeCounterTrap looks them
   * up here and changes them in place.
   */
  private surprises: Surprise[] = [];

  /** After a batch was taken away, the choice of its age stays, also where nothing is left. */
  override render(
    { rivals, next_page, counter_attacks, metrics }: AnswerTo<'load_rivals'>,
    batch = false,
  ): void {
    setAnalyticsScreen('rivals_list');
    const days = batchDeleteText(this.trap_del_days_selected);
    const top_rivals = listOf(rivals);
    this.surprises = listOf(counter_attacks);
    // An undefined list was not part of the answer, while an empty one was asked for and has
    // nothing in it. The tab flags therefore test for undefined and not for length.
    const page = {
      top: rivals !== undefined,
      traps: counter_attacks !== undefined,
      // They count ambushes and traps, and belong to no list of rivals.
      metrics: rivals === undefined && metrics,
      batch: (batch || this.surprises.length > 0) && { days },
    };
    // The page is drawn before setElement looks for its content, so that the view is bound to the
    // new elements and not to those just replaced.
    draw('boss_collection', part('rivals_list_template', page));
    this.setElement('#rivals_list_content');
    // Rivals come first, then ambushes and traps. With both empty, the note for nobody follows the
    // list that the answer carried: an empty counter_attacks without rivals shows the text of the
    // counters section.
    if (top_rivals.length > 0) this.drawRivals(top_rivals, next_page);
    else if (this.surprises.length > 0) rows('rivals_items', this.surprises, trapRow);
    else if (rivals !== undefined) this.showNobody('rivals');
    else if (counter_attacks !== undefined) this.showNobody('counters');
  }

  loadTopRivals(_event: Event, tab: HTMLElement): void {
    this.load(tab, 'load_rivals');
  }

  loadCounterattacks(_event: Event, tab: HTMLElement): void {
    this.load(tab, 'load_rivals/counterattacks');
  }

  async moreRivals(_event: Event, button: HTMLElement): Promise<void> {
    const reply = await askOnce(button, path('load_rivals', 'top_rivals', button.dataset.next!), {
      req_id: 'RivalsListView.moreRivals',
    });
    // Another tab may have been drawn during the wait. The button is then out of the document, and
    // its rivals would land in a list they don't belong to.
    if (reply.state !== 'answered' || !button.isConnected) return;
    const { rivals, next_page } = reply.answer;
    // The row with the button goes first, so the new rivals follow directly on the old ones.
    // drawRivals puts a new button at the end if there is a further page.
    button.closest('li')?.remove();
    this.drawRivals(listOf(rivals), next_page, true);
    if (!next_page) {
      drawLast('rivals_items', html('rivals_list_no_more_template', QorLanguage.extend('rivals', {})));
    }
  }

  goToBattle(): void {
    openScreen('fight_list_view');
  }

  /** An ambush or a trap, as the button's kind says. Its row then shows what is left. */
  async removeCounterTrap(_event: Event, button: HTMLElement): Promise<void> {
    const { id, kind } = button.dataset;
    const reply = await askOnce(button, path('remove_counter_trap', id!, kind!), {
      req_id: 'CounterTrapListItemView.removeCounterTrap',
    });
    if (reply.state !== 'answered') return;
    const { metrics, returned_target_data: user, counter_show, counter_obj, trap_show } = reply.answer;
    // The counts in the header are redrawn on their own, even if the entry isn't found in
    // surprises below.
    if (metrics) {
      const counts = QorLanguage.extend('counters', metrics);
      draw('counters_header', html('rivals_list_counter_template', counts));
    }
    // The id from the button's dataset is a string, so u_id is turned into one before the two are
    // compared.
    const known = this.surprises.find((surprise) => String(surprise.user.u_id) === id);
    if (!known) return;
    // The entry itself is changed, so surprises and the redrawn row agree, and a later removal on
    // the same row starts from what is left.
    Object.assign(known, told({ user, counter_show, counter_obj, trap_show }));
    redrawRow(button.closest('li'), trapRow(known));
  }

  toggleBatchDelete(): void {
    // Runs whichever way the chooser closes. The days are stored and shown on the opening button
    // in both cases, but the removal is sent only if a button came along. The chooser awaits this
    // promise on confirming, so it stays until the new list has been handled.
    chooseDays(this.trap_del_days_selected, async (days, button) => {
      this.trap_del_days_selected = days;
      draw('bb_trap_del_open', html('trap_del_btn_template', { days: batchDeleteText(days) }));
      // The last argument reaches render as batch, which keeps the choice of days on the page even
      // if no ambush or trap remains.
      if (button) await this.load(button, path('batch_remove_counter_attacks_traps', days), true);
    });
  }

  /** The tab and its list come together, with the answer. */
  private async load(
    control: HTMLElement,
    from: 'load_rivals' | 'load_rivals/counterattacks' | ActionPath<'batch_remove_counter_attacks_traps'>,
    batch = false,
  ): Promise<void> {
    const req_id = `RivalsListView.${batch ? 'batchDelete' : 'loadTopRivals'}`;
    const reply = await askOnce(control, from, { req_id });
    // Without an answer nothing is drawn, so the tab and list of before stay in place.
    if (reply.state === 'answered') this.render(reply.answer, batch);
  }

  private drawRivals(rivals: Rival[], next_page?: Count, append = false): void {
    this.drawFighters('rivals_items', rivals, append);
    // A missing next_page, or one of 0, leaves the list without a button for more.
    if (next_page) drawLast('rivals_items', html('rivals_list_more_template', { next_page }));
  }

  private showNobody(section: 'rivals' | 'counters'): void {
    draw('rivals_items', html('rivals_list_empty_template', QorLanguage.extend(section, {})));
  }
}

/**
 * A falsy counter_show gives 0 ambushes, whatever counter_obj holds. A trap_show of true becomes 1
 * trap and false becomes 0. The class above can use this constant because its methods run after
 * the module has been evaluated.
 */
const trapRow = ({ user, counter_show, counter_obj, trap_show }: Surprise) =>
  part('counter_traps_list_item_template', {
    ...user,
    counter_show,
    trap_show,
    ambushes: (counter_show && figure(counter_obj?.attack_trap_set)) || 0,
    traps: Number(trap_show),
  });
