import { CharDetailView } from './characters/char_detail_view';
import { CharSelectView } from './characters/char_select_view';
import { LegacyCharSelectView } from './characters/legacy_char_select_view';
import { LoginView } from './login/login_view';
import { fight_settings, game_settings } from './settings/settings_cards';
import { SettingsView } from './settings/settings_view';
import { HelpView } from './support/help_view';
import { SupportView } from './support/support_view';
import { NetPromoterScoreView } from './survey/net_promoter_score_view';

export const accountClasses = {
  CharDetailView,
  CharSelectView,
  HelpView,
  LegacyCharSelectView,
  LoginView,
  NetPromoterScoreView,
  SettingsView,
  SupportView,
};

export const accountViews = {
  char_detail_view: 'CharDetailView',
  char_select_view: 'CharSelectView',
  help_view: 'HelpView',
  legacy_char_select_view: 'LegacyCharSelectView',
  login_view: 'LoginView',
  nps_view: 'NetPromoterScoreView',
  settings_view: 'SettingsView',
  support_view: 'SupportView',
} as const;

/** Inline cards that menus and fights open. */
export const accountCards = { fight_settings, game_settings };
