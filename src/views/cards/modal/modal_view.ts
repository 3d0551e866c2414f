import type { Callback } from '../../../framework/types';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { closeLayer, openLayer } from '../../../ui/layers';
import { draw, html, type Markup } from '../../../ui/markup';

interface ModalOptions {
  /** A line under the title. */
  desc?: Markup | string;
  header_class?: string;
  /** Asks anew for what its caller has filled it with. */
  reload?(): unknown;
}

/** The alert modal: a frame below the header. Its caller fills the element `new_modal_contents`. */
export class ModalView extends QorView {
  override events: Taps<ModalView> = { 'click .alert-close': 'closeAlert' };

  /** Runs at every close until another takes its place. */
  on_close_callback?: Callback;

  get showing(): boolean {
    return byId('modal_container') !== null;
  }

  /** Changes nothing while the modal is open. */
  override render(title: string, { reload, ...options }: ModalOptions = {}): void {
    if (this.showing) return;
    const frame = html('modal_container_template');
    const over = () => this.on_close_callback?.execute();
    this.setElement(openLayer(frame, { leaves: 'header', close: this.closeAlert, reload, over }));
    draw(this.el, html('modal_header_template', { title, ...options }));
  }

  attachOnCloseCallback(callback?: Callback): void {
    this.on_close_callback = callback;
  }

  // Handed on as a callback.
  closeAlert = (): false => {
    closeLayer('modal_container');
    return false;
  };
}
