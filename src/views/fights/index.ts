import { BattleView } from './battle_view';
import { armed_squad } from './cards/armed_squad';
import { battle_achievements } from './cards/battle_achievements';
import { bounty_confirm } from './cards/bounty_confirm';
import { FightDropView } from './drops/fight_drop_view';
import { HitlistView } from './hitlist/hitlist_view';
import { FightListView } from './list/fight_list_view';
import { FightLinkPanelView } from './panels/fight_link_panel_view';
import { ProfileDefensePanelView } from './panels/profile_defense_panel_view';
import { ProfileResponsePanelView } from './panels/profile_response_panel_view';
import { BattleResponseView } from './result/battle_response_view';
import { RivalsListView } from './rivals/rivals_list_view';

export const fightClasses = {
  BattleResponseView,
  BattleView,
  FightDropView,
  FightLinkPanelView,
  FightListView,
  HitlistView,
  ProfileDefensePanelView,
  ProfileResponsePanelView,
  RivalsListView,
};
export const fightViews = {
  battle_response_view: 'BattleResponseView',
  battle_view: 'BattleView',
  fight_drop_view: 'FightDropView',
  fight_link_panel_view: 'FightLinkPanelView',
  fight_list_view: 'FightListView',
  hitlist_view: 'HitlistView',
  profile_defense_panel_view: 'ProfileDefensePanelView',
  profile_response_panel_view: 'ProfileResponsePanelView',
  rivals_list_view: 'RivalsListView',
} as const;
export const fightCards = { armed_squad, battle_achievements, bounty_confirm };
