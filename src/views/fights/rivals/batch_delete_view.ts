/*
 * Lets the player pick an age in days from a fixed list and hands the pick to the caller's
 * callback. chooseDays opens the view with a starting value, two buttons move along the list, and
 * step keeps the text and the buttons in line with the pick. Both ways out call the callback and
 * then clean the view. Confirming also passes the button and waits for the callback to settle
 * first.
 */
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, setText } from '../../../ui/dom';
import { openLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';

/**
 * Kept in ascending order: step moves by index, and the first and last entries are the ends at
 * which a button is disabled.
 */
const CHOICES = [7, 14, 21, 30, 60];

/** Hears the days once the chooser closes; the button comes along when the deed was confirmed. */
type Chosen = (days: number, confirm?: HTMLElement) => Promise<void>;

export const batchDeleteText = (days: number): string =>
  QorLanguage.fetch('counters.batch_delete_text').replace('%s', String(days));

export const chooseDays = (days: number, chosen: Chosen): void =>
  framework.newView('BatchDeleteView', { days, chosen }).render();

/** Asks how old an ambush has to be to be taken away with all others of its age. */
export class BatchDeleteView extends QorView {
  override events: Taps<BatchDeleteView> = {
    'click #bb_trap_increase_days': 'increaseDays',
    'click #bb_trap_decrease_days': 'decreaseDays',
    'click #bb_batch_delete_ambush_confirm': 'batchDelete',
    'click #bb_batch_delete_ambush_cancel': 'closeBatchModal',
  };

  private days = CHOICES[0]!;
  private chosen!: Chosen;

  override postInit({ days, chosen }: { days: number; chosen: Chosen }): void {
    this.days = days;
    this.chosen = chosen;
  }

  override render(): void {
    const sheet = html('batch_delete_counters_choice_template', QorLanguage.extend('counters', {}));
    this.setElement(openLayer(sheet, { close: () => this.closeBatchModal() }));
    // A step of 0 keeps the pick and merely writes its text and button states into the fresh
    // sheet.
    this.step(0);
  }

  increaseDays(): void {
    this.step(1);
  }

  decreaseDays(): void {
    this.step(-1);
  }

  async batchDelete(_event: Event, button: HTMLElement): Promise<void> {
    await this.chosen(this.days, button);
    this.close();
  }

  /**
   * Without a button the caller learns the days but not a confirmation, so a cancelled choice is
   * still remembered.
   */
  closeBatchModal(): void {
    this.chosen(this.days);
    this.close();
  }

  private close(): void {
    this.clean();
  }

  private step(by: number): void {
    // From 14 a step of 1 gives 21. From 7 a step of -1 gives index -1, where nothing is found, so
    // 7 stays; 60 stays in the same way at the upper end.
    const at = CHOICES.indexOf(this.days) + by;
    this.days = CHOICES[at] ?? this.days;
    setText('batch_delete_trap_select', `${this.days} ${QorLanguage.fetch('counters.days')}`);
    for (const [id, end] of [
      ['bb_trap_decrease_days', CHOICES[0]],
      ['bb_trap_increase_days', CHOICES.at(-1)],
    ] as const) {
      byId(id)?.classList.toggle('disabled', this.days === end);
    }
  }
}
