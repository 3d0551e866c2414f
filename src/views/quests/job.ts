import { formatNumber } from '../../app/controller/format';
import { QorLanguage } from '../../plugins/qor_language';
import { html, type Markup } from '../../ui/markup';

/** What a job takes, and how much of it the player lacks. */
export interface QuestItem {
  id: number | string;
  src: string;
  name: string;
  qty: number | string;
  is_short?: boolean;
  need?: number | string;
  cost?: number | string;
  upkeep?: number | string;
  /** Begins with `quests` when nobody sells it, and only a job brings it. */
  link?: string;
}

interface Mastery {
  current_completes?: number | string;
  star_count?: number | string;
  /** This run has reached a star. */
  target_achieved?: boolean;
  is_complete?: boolean;
  img?: string;
}

/** One job. Every answer about it renews what it names. */
export interface Quest {
  id: number | string;
  name: string;
  en: number | string;
  cash_val: number | string;
  xp: string;
  kills?: number | string;
  rate: number | string;
  inv_in?: QuestItem[];
  inv_out?: { src: string; name: string };
  locked?: { msg: string; lvl_lck?: number | string };
  ach?: Mastery;
}

export const isShort = ({ inv_in }: Quest): boolean => inv_in?.some(({ is_short }) => is_short) ?? false;

/** What a job takes and what it pays, as the list and the result show it. */
export const jobTerms = (quest: Quest): Markup =>
  html(
    'job_terms_template',
    QorLanguage.extend('quest_item', {
      ...quest,
      cash: formatNumber(quest.cash_val, { long_form: true }),
      xp: String(quest.xp ?? '').replace('+', ''),
    }),
  );

/** The stars of a job: the earned ones are lit. A mastered job shows no others. */
export function starsOf({ current_completes, star_count }: Mastery = {}): { lit: boolean }[] {
  const earned = Number(current_completes);
  if (![0, 1, 2, 3].includes(earned)) return [];
  const all = earned === 3 ? 3 : Math.max(earned, Number(star_count) || 0);
  return Array.from({ length: all }, (_, index) => ({ lit: index < earned }));
}
