import { FactionWars } from './faction_wars';
import { FactionWarsHealthPanelView } from './heal/faction_wars_health_panel_view';
import { SeasonPanelView } from './season/season_panel_view';

export const factionWarClasses = {
  FactionWars,
  FactionWarsHealthPanelView,
  SeasonPanelView,
};
export const factionWarViews = {
  faction_wars_view: 'FactionWars',
  faction_wars_health_panel_view: 'FactionWarsHealthPanelView',
  season_panel_view: 'SeasonPanelView',
} as const;
