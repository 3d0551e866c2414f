import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { closeLayer } from '../../../ui/layers';
import { draw, html } from '../../../ui/markup';
import type { BottomPanel } from '../../../ui/panel';

const FULL_WIDTH = 'left-0 right-0 bg-panel-grey box-shadow-panel';

/** Holds the panel that has slid up from the bottom of the page, one at a time. */
export class PanelView extends QorView {
  override events: Taps<PanelView> = { 'click #bb_close_panel': 'closePanel' };

  sub_view: BottomPanel | null = null;

  override postInit(): void {
    this.el.id = 'panel_view';
  }

  /** Callers say whether it starts hidden; it always does. */
  override render(
    _hidden?: boolean,
    { container_style = FULL_WIDTH, beside }: { container_style?: string; beside?: boolean } = {},
  ): this {
    draw(this.el, html('panel_template', QorLanguage.extend('panel', { container_style, beside })));
    return this;
  }

  setSubView(view: BottomPanel): void {
    this.letGo(this.sub_view);
    this.sub_view = view;
    view.parent_view = this;
  }

  closePanel(): void {
    closeLayer(this.el.id);
  }

  /** The panel is over, if it hasn't made way for another. */
  letGo(view: BottomPanel | null): void {
    if (!view || view !== this.sub_view) return;
    this.sub_view = null;
    view.parent_view = null;
    view.stopListening();
    view.remove();
  }
}
