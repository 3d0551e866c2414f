import { LoginView } from './login/login_view';
import { fight_settings, game_settings } from './settings/settings_cards';
import { SettingsView } from './settings/settings_view';
import { HelpView } from './support/help_view';
import { SupportView } from './support/support_view';

export const accountClasses = { HelpView, LoginView, SettingsView, SupportView };

export const accountViews = {
  help_view: 'HelpView',
  login_view: 'LoginView',
  settings_view: 'SettingsView',
  support_view: 'SupportView',
} as const;

/** Inline cards that menus and fights open. */
export const accountCards = { fight_settings, game_settings };
