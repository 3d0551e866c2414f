import { BossBattleActivityView } from './activity/boss_battle_activity_view';
import { BossBattleDetailsView } from './battle/boss_battle_details_view';
import { BossBattleLeaderBoardView } from './leaders/boss_battle_leader_board_view';
import { BattleSubView } from './list/battle_sub_view';
import { RaidSortFilterView } from './raid_list/raid_sort_filter_view';
import { RaidLeaderboardView } from './raids/leaderboard/raid_leaderboard_view';
import { BossBattleShareSettingsView } from './share/boss_battle_share_settings_view';
import { BossSharePanelView } from './share/boss_share_panel_view';

export { bossCards } from './cards/boss_cards';
export { raidCards } from './raids/raid_cards';

export const bossClasses = {
  BattleSubView,
  BossBattleActivityView,
  BossBattleDetailsView,
  BossBattleLeaderBoardView,
  BossBattleShareSettingsView,
  BossSharePanelView,
  RaidLeaderboardView,
  RaidSortFilterView,
};

export const bossViews = {
  battle_sub_view: 'BattleSubView',
  boss_battle_activity_view: 'BossBattleActivityView',
  boss_battle_details_view: 'BossBattleDetailsView',
  boss_battle_leaderboard_view: 'BossBattleLeaderBoardView',
  boss_battle_share_settings_view: 'BossBattleShareSettingsView',
  boss_share_panel_view: 'BossSharePanelView',
  raid_leaderboard_view: 'RaidLeaderboardView',
  raid_sort_filter: 'RaidSortFilterView',
} as const;
