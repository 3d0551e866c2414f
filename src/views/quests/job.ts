import { formatNumber } from '../../app/controller/format';
import type { Mastery, Quest } from '../../contract/quests';
import { listOf } from '../../plugins/given';
import { QorLanguage } from '../../plugins/qor_language';
import { html, type Markup } from '../../ui/markup';

export const isShort = ({ inv_in }: Quest): boolean => listOf(inv_in).some(({ is_short }) => is_short);

/** What a job takes and what it pays, as the list and the result show it. */
export const jobTerms = (quest: Quest): Markup =>
  html(
    'job_terms_template',
    QorLanguage.extend('quest_item', {
      ...quest,
      inv_in: listOf(quest.inv_in),
      cash: formatNumber(quest.cash_val, { long_form: true, comma_split: true }),
      xp: String(quest.xp ?? '').replace('+', ''),
    }),
  );

/** The stars of a job: the earned ones are lit. A mastered job shows no others. */
export function starsOf({ current_completes, star_count }: Partial<Mastery> = {}): { lit: boolean }[] {
  const earned = Number(current_completes);
  if (![0, 1, 2, 3].includes(earned)) return [];
  const all = earned === 3 ? 3 : Math.max(earned, Number(star_count) || 0);
  return Array.from({ length: all }, (_, index) => ({ lit: index < earned }));
}
