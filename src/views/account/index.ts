import { LoginView } from './login/login_view';
import { fight_settings, game_settings } from './settings/settings_cards';
import { SettingsView } from './settings/settings_view';

export const accountClasses = { LoginView, SettingsView };
export const accountViews = { login_view: 'LoginView', settings_view: 'SettingsView' } as const;
/** Inline cards that menus and fights open. */
export const accountCards = { fight_settings, game_settings };
