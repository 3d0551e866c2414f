import type { AnyRecord } from '../../../../plugins/record';

interface SummaryEntry {
  key: string;
  error?: unknown;
  data?: AnyRecord[];
}

/** How players stand against each other in the raids. */
export interface RaidLeaderboard extends AnyRecord {
  boss_id?: number | string;
  personal_stats?: { cat_title: string; score: number | string; rank?: number | string }[];
  summary?: SummaryEntry[];
  lang?: {
    boss_title?: string;
    title?: string;
    active_cats?: { category: string; title: string }[];
  };
  collect_status?: { txn?: unknown; msg?: string };
}

export const summaryPage = ({ summary = [], lang = {}, ...leaderboard }: RaidLeaderboard) => ({
  ...leaderboard,
  lang,
  tabs: (lang.active_cats ?? []).map((one, index) => ({ ...one, selected: index === 0 })),
  lists: summary.map((one, index) => ({ ...one, hidden: index > 0 })),
});

/** Medals for good places in earlier raids. */
export interface RaidMedals {
  rewards?: { title: string; progress_per: number; progress_string: string }[];
}
