import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, removeById } from '../../../ui/dom';
import { draw, drawFirst, html } from '../../../ui/markup';

/** The full modal: a titled, scrollable page over everything. It explains raids. */
export class FullModalView extends QorView {
  override events: Taps<FullModalView> = { 'click .bb_close_full_modal': 'dismissModal' };

  override render(kind: 'raid_help', variables: { title: string }): void {
    if (!byId('full_modal_container')) {
      drawFirst('mobile_wrapper', html('generic_full_modal_template', variables));
    }
    if (kind === 'raid_help') {
      const texts = QorLanguage.extend(['full_modal', 'card']);
      draw('full_modal_content', html('full_modal_raid_help_template', texts));
    }
    this.setElement('#full_modal_container');
  }

  dismissModal(): false {
    removeById('full_modal_container');
    return false;
  }
}
