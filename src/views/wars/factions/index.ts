import { SeasonPanelView } from './season/season_panel_view';

export const factionWarClasses = { SeasonPanelView };
export const factionWarViews = { season_panel_view: 'SeasonPanelView' } as const;
