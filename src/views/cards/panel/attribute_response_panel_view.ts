import { resetSoftContext, updateFooter } from '../../../app/controller/contexts';
import { formatNumber } from '../../../app/controller/format';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, removeById } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';
import type { ResultPanelVars } from '../../../ui/result_panel';
import { slideUp } from '../../../ui/slide';

/** The red box that slides up to say what was refused, or what is missing. */
export class AttributeResponsePanelView extends QorView {
  override events: Taps<AttributeResponsePanelView> = {
    'click .bb_close_panel': 'close',
    'click #attribute_response_panel_display_contents': 'close',
  };

  /** The element, or its id, that the panel is put into. */
  parent_container: Element | string | null = null;

  override postInit({ parent_container }: { parent_container?: Element | string } = {}): void {
    if (parent_container) this.parent_container = parent_container;
  }

  override render(variables: ResultPanelVars = {}): void {
    this.leavePage();
    const place = this.parent_container ?? 'game_container';
    drawFirst(place, html('alert_shade_template'));
    const diff = formatNumber(variables.diff, { truncate: false, comma_split: true });
    drawFirst(place, html('attribute_response_panel_template', { ...variables, diff }));
    this.setElement('#attribute_response_panel_contents');
    // It answers a purchase whose result still lies over the page.
    if (byId('item_purchase_response_results')) this.raise(2002);
    // Or what belongs to a box over the whole page.
    else if (byId('profile_modal_wrapper')) this.raise(2012);
    slideUp(byId('attribute_response_panel_display_contents'));
  }

  close(): void {
    this.parent_container = null;
    this.leavePage();
    resetSoftContext('attribute_response_panel_view');
    updateFooter();
  }

  /** Another modal may have a shade of its own, which lies further down. */
  private leavePage(): void {
    if (byId('attribute_response_panel_contents')) {
      removeById('attribute_response_panel_contents', 'alert_shade');
    }
  }

  private raise(level: number): void {
    this.el.style.zIndex = String(level);
    byId('alert_shade')!.style.zIndex = String(level - 1);
  }
}
