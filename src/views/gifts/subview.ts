import type { QorView } from '../../plugins/qor_view';
import { byId } from '../../ui/dom';
import { draw, html, type Markup } from '../../ui/markup';

/** Draws a tab of the gifts: what can be done with all of it above, then its list. The view takes both. */
export function showTab(view: QorView, parts: { action?: Markup | string; content?: Markup }): void {
  draw('gifts_subview_content', html('gifts_subview_template', parts));
  view.setElement(byId('gifts_subview_content')?.firstElementChild ?? null);
}
