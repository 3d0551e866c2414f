/*
 * Defines the two cards that open the player's settings, alike but for the tab asked for. Loading
 * waits for the server through the view; drawing hands over the element it has filled.
 */
import type { CardKind } from '../../../ui/card_kind';
import { findView } from '../../../ui/registered';
import type { Tab } from './settings_page';
import type { SettingsView } from './settings_view';

const settingsCard = (tab?: Tab): CardKind<undefined, SettingsView> => ({
  context: 'settings_view',
  outlasts_doubt: true,
  load: () => findView('settings_view').preRender(tab),
  draw: ({ answer: view }) => view.el,
});

export const game_settings = settingsCard();
/** Fights lead to what counts in them. */
export const fight_settings = settingsCard('fight');
