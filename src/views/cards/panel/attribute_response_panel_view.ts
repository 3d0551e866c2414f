import { formatNumber } from '../../../app/controller/format';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { closeLayer, openLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import type { ResultPanelVars } from '../../../ui/result_panel';
import { slideUp } from '../../../ui/slide';

/** The red box that slides up to say what was refused, or what is missing. */
export class AttributeResponsePanelView extends QorView {
  override events: Taps<AttributeResponsePanelView> = {
    'click .bb_close_panel': 'close',
    'click #attribute_response_panel_display_contents': 'close',
  };

  override render(variables: ResultPanelVars = {}): void {
    const diff = formatNumber(variables.diff, { truncate: false, comma_split: true });
    const panel = html('attribute_response_panel_template', { ...variables, diff });
    this.setElement(openLayer(panel, { close: () => this.close() }));
    slideUp(byId('attribute_response_panel_display_contents'));
  }

  close(): void {
    closeLayer('attribute_response_panel_contents');
  }
}
