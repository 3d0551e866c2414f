import { MinigameGuideView } from './guide/minigame_guide_view';
import { minigame_highroller_error } from './high_low/error_card';
import { MinigameResetPanelView } from './high_low/reset_panel_view';
import { MinigameListView } from './list/minigame_list_view';
import { MinigameHelpPanelView } from './panels/help_panel_view';
import { MinigameShopPanelView } from './panels/shop_panel_view';
import { MinigamePlayView } from './table/minigame_play_view';

export const minigameClasses = {
  MinigameGuideView,
  MinigameHelpPanelView,
  MinigameListView,
  MinigamePlayView,
  MinigameResetPanelView,
  MinigameShopPanelView,
};

export const minigameViews = {
  mini_game_list_view: 'MinigameListView',
  minigame_guide_view: 'MinigameGuideView',
  minigame_help_panel_view: 'MinigameHelpPanelView',
  minigame_panel_view: 'MinigameShopPanelView',
  minigame_play_view: 'MinigamePlayView',
  minigame_reset_panel_view: 'MinigameResetPanelView',
} as const;

export const minigameCards = { minigame_highroller_error };
