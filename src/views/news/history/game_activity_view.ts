import { portrait } from '../../../app/chat/sign_on';
import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { openProfile } from '../../../app/profiles';
import type { History, HistoryEntry } from '../../../contract/news';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { draw, html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { openPanel } from '../../../ui/panel';
import { findView } from '../../../ui/registered';
import { rows } from '../../../ui/rows';
import { markSeen } from '../seen';
import { eventsOf, historyRow, panelFor } from './history';

/** What others have done to the player, and what can be done about it. */
export class GameActivityView extends QorView {
  override events: Taps<GameActivityView> = {
    'click .view-profile-action': 'viewProfile',
    'click .user-profile-action': 'userProfile',
    'click .boost-action': 'openBoosts',
    'click .activity-row': 'openEntry',
    'click .clear-all-news': 'offerClearing',
  };

  private entries: HistoryEntry[] = [];

  override render({ activity, notifications }: History): void {
    setAnalyticsScreen('news_history');
    markSeen('history', 'GameActivityView.render');
    this.entries = eventsOf(activity);
    const texts = QorLanguage.extend('activity', { activity: this.entries.length > 0 });
    draw('activity_collection', html('game_activity_template', texts));
    this.setElement('#game_activity');
    const unseen = integer(notifications?.history_count) ?? 0;
    rows(
      'game_activity_list',
      this.entries,
      (entry, index) =>
        html('game_activity_entry_template', {
          ...historyRow(entry, index, unseen),
          picture: entry.u_id && portrait(entry.u_id),
        }),
      { empty: html('game_activity_empty_template', texts) },
    );
  }

  openEntry(event: Event, row: HTMLElement): void {
    const entry = this.entries[Number(row.dataset.index)];
    // Links to other pages of the game open by themselves.
    if (entry && !(event.target as Element).closest('a')) openPanel('news_panel_view', panelFor(entry));
  }

  offerClearing(): void {
    openPanel('news_panel_view', {
      type: 'history',
      clear_all: true,
      button_id: 'clear_all_history',
      button_class: 'clear-all-action',
    });
  }

  viewProfile(_event: Event, { id }: HTMLElement): false {
    openProfile(id.split('_')[1], { req_id: 'GameActivityView.viewProfile' });
    return false;
  }

  userProfile(): false {
    openProfile(undefined);
    return false;
  }

  openBoosts(): false {
    findView('boost_view').render();
    return false;
  }
}
