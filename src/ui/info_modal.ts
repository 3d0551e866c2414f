import { framework } from '../plugins/framework';
import { closeOnBack } from './back_button';
import { byId, removeById } from './dom';
import { draw, drawFirst, html, type Markup } from './markup';

const MODAL = 'profile_modal_wrapper';

/**
 * A box over the whole page with a title, for what belongs to the screen beneath. Whoever opens it takes its element
 * and answers its `modal_close_button`. A second call only changes the contents.
 */
export function showInfoModal(title: string, contents: Markup, close: () => void): HTMLElement {
  if (!byId(MODAL)) {
    drawFirst('mobile_wrapper', html('profile_info_modal_template', { title }));
    closeOnBack(MODAL, close);
  }
  draw('profile_modal_contents', contents);
  return byId(MODAL)!;
}

export function removeInfoModal(): void {
  removeById(MODAL);
  const context = framework.fetchObject('context');
  if (context) context.resetSoftContext(MODAL);
}
