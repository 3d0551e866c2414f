import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { closeLayer, openLayer } from '../../../ui/layers';
import { draw, html } from '../../../ui/markup';

/** The full modal: a titled, scrollable page over everything. It explains raids. */
export class FullModalView extends QorView {
  override events: Taps<FullModalView> = { 'click .bb_close_full_modal': 'dismissModal' };

  override render(kind: 'raid_help', variables: { title: string }): void {
    const frame = html('generic_full_modal_template', variables);
    this.setElement(openLayer(frame, { close: () => this.dismissModal() }));
    if (kind === 'raid_help') {
      const texts = QorLanguage.extend(['full_modal', 'card']);
      draw('full_modal_content', html('full_modal_raid_help_template', texts));
    }
  }

  dismissModal(): false {
    closeLayer('full_modal_container');
    return false;
  }
}
