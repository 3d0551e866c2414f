import { CarouselView } from './carousel/carousel_view';
import { FilterView } from './filters/filter_view';
import { MultiDropdownView } from './filters/multi_dropdown_view';
import { FooterView } from './footer/footer_view';
import { GatedFeaturesInfoPanelView } from './gates/gated_features_info_panel_view';
import { GatedFeaturesView } from './gates/gated_features_view';
import { gated_info_panel } from './gates/gated_info_panel';
import { GamerPointView } from './goals/gamer_point_view';
import { gamer_points } from './goals/gamer_points';
import { GoalsView } from './goals/goals_view';
import { HeaderModel } from './header/header_model';
import { HeaderView } from './header/header_view';
import { warning_modal } from './header/warning_modal';
import {
  offline_achievement,
  social_incentive_reward,
  view_npp_invite,
  view_npp_reward,
} from './home/arrival_cards';
import { HomeView } from './home/home_view';
import { NewFtueHostCharPanelView } from './host_panel/new_ftue_host_char_panel_view';
import { MenuView } from './menu/menu_view';
import { QuickMenuView } from './quick_menu/quick_menu_view';
import { TutorialView } from './tutorial_list/tutorial_view';

export const shellClasses = {
  CarouselView,
  FilterView,
  FooterView,
  GamerPointView,
  GatedFeaturesInfoPanelView,
  GatedFeaturesView,
  GoalsView,
  HeaderModel,
  HeaderView,
  HomeView,
  MenuView,
  MultiDropdownView,
  NewFtueHostCharPanelView,
  QuickMenuView,
  TutorialView,
};
export const shellViews = {
  achievements_filter: 'FilterView',
  base_wars_feed_filter: 'FilterView',
  base_wars_modal_filter: 'FilterView',
  carousel_default: 'CarouselView',
  carousel_games: 'CarouselView',
  chat_room_filter: 'FilterView',
  daily_rewards_filter: 'FilterView',
  filter_view: 'FilterView',
  footer: 'FooterView',
  gamer_point_view: 'GamerPointView',
  gated_features_info_panel_view: 'GatedFeaturesInfoPanelView',
  gated_features_view: 'GatedFeaturesView',
  goals: 'GoalsView',
  goals_view: 'GoalsView',
  header: 'HeaderView',
  home_view: 'HomeView',
  leaderboard_filter: 'FilterView',
  menu: 'MenuView',
  menu_view: 'MenuView',
  new_ftue_host_char_panel_view: 'NewFtueHostCharPanelView',
  quick_menu_view: 'QuickMenuView',
  tutorial_view: 'TutorialView',
} as const;
/** Inline cards that the shell's screens open. */
export const shellCards = {
  gamer_points,
  gated_info_panel,
  offline_achievement,
  social_incentive_reward,
  view_npp_invite,
  view_npp_reward,
  warning_modal,
};
