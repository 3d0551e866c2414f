import type { SeasonReward } from '../../../../contract/shell';
import { QorLanguage } from '../../../../plugins/qor_language';
import type { Taps } from '../../../../plugins/qor_view';
import { html } from '../../../../ui/markup';
import { BottomPanel } from '../../../../ui/panel';
import { picture } from '../../../../ui/picture';
import { toggleSection } from '../../../../ui/section';
import { seasonPage } from './season_page';

/** Tells what the season of the player's faction has brought them. */
export class SeasonPanelView extends BottomPanel {
  override events: Taps<SeasonPanelView> = {
    'click .bb_toggle_season_details': 'toggleSeasonDetails',
    'click .bb_close_panel': 'close',
  };

  override render(answer: SeasonReward): void {
    this.framework.notify('launching_season_panel', 'panel');
    const page = { ...seasonPage(answer), coin: picture('xp_coin') };
    this.slideIn(html('season_panel_template', QorLanguage.extend('season_panel', page)));
  }

  toggleSeasonDetails(_event: Event, heading: HTMLElement): void {
    toggleSection(heading);
  }
}
