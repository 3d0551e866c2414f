import type { Boss } from '../../../contract/bosses';
import { told } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { toggle } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { rows } from '../../../ui/rows';
import { isRaid } from '../boss';
import { BossOverlay, overlayTaps } from '../overlay/boss_overlay';
import { part } from '../texts';
import { BOARDS, type Board, ranking } from './ranking';

const LABELS: Record<Board, TextOf<'boss'>> = {
  most_damage: 'leader_dmg',
  most_heals: 'leader_heal',
  total_attacks: 'leader_actions',
};

/** Who has done the most in a battle, as its record tells. */
export class BossBattleLeaderBoardView extends BossOverlay {
  override events: Taps<BossBattleLeaderBoardView> = { ...overlayTaps, 'click .boss-board': 'showBoard' };

  protected readonly context = 'boss_battle_leader_view';

  override render(boss: Boss): void {
    const words = { ...QorLanguage.getDictionary('boss'), ...told(boss.theme_lang) };
    const keys = Object.keys(BOARDS) as Board[];
    const boards = keys
      .filter((key) => key !== 'most_heals' || isRaid(boss))
      .map((key, index) => ({ key, first: index === 0, label: words[LABELS[key]] }));
    this.lay(boss, html('boss_leaders_overlay_template', { boards }));
    const empty = part('boss_no_leaders_template');
    for (const { key } of boards) {
      rows(
        `boss_${key}_leaderboard`,
        ranking(boss, key, words),
        (rank) => html('boss_leader_template', rank),
        {
          empty,
        },
      );
    }
  }

  showBoard(_event: Event, tab: HTMLElement): void {
    for (const each of this.el.querySelectorAll<HTMLElement>('.boss-board')) {
      each.ariaSelected = String(each === tab);
      toggle(`boss_${each.dataset.key}_leaderboard`, each === tab);
    }
  }
}
