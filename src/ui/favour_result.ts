import type { Outcome } from './outcome';
import { openPanel } from './panel';

export type Favour = 'quest' | 'punch' | 'contract' | 'minigame' | 'gift' | 'boost' | 'attack_boost' | 'boss';

export interface FavourResult {
  response?: { msg?: string; xp?: string | number; cash?: string | number };
  /** The name to point out in the words. */
  alias?: string;
}

/** Tells below a list how a favour to somebody went. The list stays in use: one tap after another counts. */
export function showFavour(kind: Favour, { success, message, record }: Outcome, alias?: string): void {
  const result: FavourResult = { response: { ...record, msg: message }, alias };
  openPanel(
    'news_panel_view',
    {},
    {
      beside: true,
      show: (panel) => (success ? panel.renderSuccess(kind, result) : panel.renderFailure(kind, result)),
    },
  );
}
