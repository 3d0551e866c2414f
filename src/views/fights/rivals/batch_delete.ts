import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { chooseAmount } from '../../../ui/chooser';
import { html } from '../../../ui/markup';

const AGES = [7, 14, 21, 30, 60];
const text = (key: TextOf<'counters'>): string => QorLanguage.fetch(`counters.${key}`);

/** Hears the days once the sheet closes; the button comes along when the deed was confirmed. */
type Chosen = (days: number, confirm?: HTMLElement) => Promise<void>;

export const batchDeleteText = (days: number): string =>
  text('batch_delete_text').replace('%s', String(days));

/** Asks how old an ambush has to be to be taken away with all others of its age. */
export function chooseDays(days: number, chosen: Chosen): void {
  let at = Math.max(0, AGES.indexOf(days));
  chooseAmount({
    id: 'batch_delete_counters_choice_container',
    about: html('batch_delete_counters_choice_template', QorLanguage.extend('counters', {})),
    ids: {
      less: 'bb_trap_decrease_days',
      more: 'bb_trap_increase_days',
      value: 'batch_delete_trap_select',
      done: 'bb_batch_delete_ambush_cancel',
      confirm: 'bb_batch_delete_ambush_confirm',
    },
    value: at,
    range: { min: 0, max: AGES.length - 1, step: 1 },
    words: (age) => `${AGES[age]} ${text('days')}`,
    changed: (age) => {
      at = age;
    },
    label: text('cancel'),
    done: () => chosen(AGES[at]!),
    confirm: { label: text('confirm'), tap: (button) => chosen(AGES[at]!, button) },
  });
}
