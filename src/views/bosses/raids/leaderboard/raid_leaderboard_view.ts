import { openScreen } from '../../../../app/open_screen';
import type { LeaderboardPage } from '../../../../contract/raids';
import { listOf } from '../../../../plugins/given';
import { QorLanguage } from '../../../../plugins/qor_language';
import { QorView, type Taps } from '../../../../plugins/qor_view';
import { html } from '../../../../ui/markup';
import { withFlags } from '../../../../ui/outcome';
import { scrollPageUp, showPage } from '../../../../ui/page';
import { path } from '../../../../ui/path';
import { viewRaidLeaderboard } from './leaderboard_sections';

/** Everybody who has fought in the raids. */
export class RaidLeaderboardView extends QorView {
  override events: Taps<RaidLeaderboardView> = {
    'click .bb_raid_lb_filter': 'turnTo',
    'click .bb_next_raid_lb_page': 'turnTo',
    'click .bb_back_to_raid_list': 'closeLeaderboard',
  };

  private shown?: LeaderboardPage;

  override render({ leaderboard }: { leaderboard: LeaderboardPage }): void {
    this.shown = leaderboard;
    scrollPageUp();
    const page = html(
      'raid_leaderboard_view_template',
      QorLanguage.extend('raid_leaderboard', {
        ...leaderboard,
        lb_categories: listOf(leaderboard.lb_categories).map((category) => withFlags(category, 'active')),
      }),
    );
    showPage(this, QorLanguage.fetch('raid_leaderboard.title'), page);
  }

  turnTo(_event: Event, button: HTMLElement): false {
    return viewRaidLeaderboard(button);
  }

  closeLeaderboard(): void {
    openScreen('boss_list_view', { path: 'load_bosses_new/raid' });
  }

  /** The end of a back step that leads here. */
  comeBack(): Promise<boolean> {
    const { boss_id = 0, lb_key = '', last_page = 0 } = this.shown ?? {};
    return openScreen('raid_holiday_leaderboard', {
      path: path('get_raid_leaderboard', boss_id, lb_key, Number(last_page) + 1),
    });
  }
}
