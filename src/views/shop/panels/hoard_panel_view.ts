import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import type { QorView } from '../../../plugins/qor_view';
import { openCard } from '../../../ui/cards';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';

/** Where cash and credits are kept and spent. */
export class HoardPanelView extends BottomPanel {
  override events: QorView['events'] = {
    'click .bb_close_panel': 'close',
    'click #hoard_panel_go_to_bank': this.leave(() => openCard('bank')),
    'click #hoard_panel_go_to_property': this.leave(() => openScreen('land_view')),
    'click #hoard_panel_go_to_inventory': this.leave(() => openScreen('inventory_view')),
    'click #hoard_panel_go_to_shop': this.leave(() => openScreen('shop_view')),
  };

  override render(): void {
    this.framework.notify('launching_hoard_panel', 'panel');
    if (!this.slideIn(html('hoard_panel_template', QorLanguage.extend('hoard_panel')))) return;
    // The shop and what belongs to it may still be locked.
    this.framework.notify('hoard_panel_launched', 'panel', { context: 'hoard_panel' });
  }

  private leave(go: () => unknown): () => void {
    return () => {
      this.close();
      go();
    };
  }
}
