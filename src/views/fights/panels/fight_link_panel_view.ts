import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';

interface Options {
  confirmed?(): unknown;
}

/** Asks before a link makes the player fight. */
export class FightLinkPanelView extends BottomPanel {
  override events: Taps<FightLinkPanelView> = {
    'click #bb_fight_link_confirm': 'confirm',
    'click #bb_close_fight_link_panel': 'close',
  };

  private confirmed: Options['confirmed'];

  override postInit(options: Parameters<BottomPanel['postInit']>[0] & Options = {}): void {
    super.postInit(options);
    this.confirmed = options.confirmed;
  }

  override render(): void {
    this.slideIn(html('fight_link_panel_template', QorLanguage.extend('defense_panel')));
  }

  confirm(): void {
    this.close();
    this.confirmed?.();
  }
}
