import { resetSoftContext } from '../../../app/controller/contexts';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { removeById } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import type { BottomPanel } from '../../../ui/panel';

const FULL_WIDTH = 'left-0 right-0 bg-panel-grey box-shadow-panel';

/** Holds the panel that has slid up from the bottom of the page, one at a time. */
export class PanelView extends QorView {
  override events: Taps<PanelView> = { 'click #bb_close_panel': 'closePanel' };

  sub_view: BottomPanel | null = null;
  private softContext = '';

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

  /** The soft context, which the back button closes the panel by, ends with the panel. */
  setSubView(view: BottomPanel, softContext = ''): void {
    this.letGo();
    this.sub_view = view;
    this.softContext = softContext;
    view.parent_view = this;
  }

  closePanel(): void {
    this.letGo();
    removeById('bb_bottom_panel_container');
  }

  private letGo(): void {
    if (this.softContext) resetSoftContext(this.softContext);
    const { sub_view } = this;
    this.sub_view = null;
    this.softContext = '';
    if (!sub_view) return;
    sub_view.parent_view = null;
    sub_view.stopListening();
    sub_view.remove();
  }
}
