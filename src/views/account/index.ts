import { ServerSettingsView } from './accounts/server_settings_view';
import { CharDetailView } from './characters/char_detail_view';
import { CharSelectView } from './characters/char_select_view';
import { LegacyCharSelectView } from './characters/legacy_char_select_view';
import { LoginView } from './login/login_view';
import { CrossPlatformView } from './more_games/cross_platform_view';
import { fight_settings, game_settings } from './settings/settings_cards';
import { SettingsView } from './settings/settings_view';
import { HelpView } from './support/help_view';
import { SupportView } from './support/support_view';
import { NetPromoterScoreView } from './survey/net_promoter_score_view';
import { account_link_modal, account_link_reward_modal } from './upgrade/account_link';

export const accountClasses = {
  CharDetailView,
  CharSelectView,
  CrossPlatformView,
  HelpView,
  LegacyCharSelectView,
  LoginView,
  NetPromoterScoreView,
  ServerSettingsView,
  SettingsView,
  SupportView,
};

export const accountViews = {
  char_detail_view: 'CharDetailView',
  char_select_view: 'CharSelectView',
  cross_platform_view: 'CrossPlatformView',
  help_view: 'HelpView',
  legacy_char_select_view: 'LegacyCharSelectView',
  login_view: 'LoginView',
  nps_view: 'NetPromoterScoreView',
  server_settings_view: 'ServerSettingsView',
  settings_view: 'SettingsView',
  support_view: 'SupportView',
} as const;

/** Inline cards that menus and fights open. */
export const accountCards = {
  account_link_modal,
  account_link_reward_modal,
  fight_settings,
  game_settings,
};
