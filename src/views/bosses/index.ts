import { BossBattleDetailsView } from './battle/boss_battle_details_view';
import { BattleSubView } from './list/battle_sub_view';

export const bossClasses = { BattleSubView, BossBattleDetailsView };
export const bossViews = {
  battle_sub_view: 'BattleSubView',
  boss_battle_details_view: 'BossBattleDetailsView',
} as const;
