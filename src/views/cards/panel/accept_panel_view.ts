import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';

/** Thanks the player for what they have sent. */
export class AcceptPanelView extends BottomPanel {
  override events: Taps<AcceptPanelView> = {
    'click .bb_close_panel': 'close',
    'click #accept_panel_display_contents': 'close',
  };

  /** The message may hold line breaks; longer ones ask for a higher panel. */
  override render(msg: string, height = 'height-175'): void {
    this.slideIn(html('accept_panel_template', QorLanguage.extend('nps', { msg, height })));
  }
}
