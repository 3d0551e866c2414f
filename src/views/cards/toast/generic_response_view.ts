import { shouldDisableAnimations } from '../../../app/controller/format';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, removeById } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';

interface ToastVars {
  msg: string;
  icon: 'sent' | 'send-fail';
  bg_class: string;
}

const FADE = 250;

/** The toast: one line near the top of the page that says how an action went. */
export class GenericResponseView extends QorView {
  override events: Taps<GenericResponseView> = { click: 'hideResponse' };

  display_time = 4000;

  sendResponse(msg: string): void {
    this.showResponse({ msg, icon: 'sent', bg_class: 'bg-sent-message' });
  }

  // These two are handed on as callbacks.
  successResponse = (msg: string): void =>
    this.showResponse({ msg, icon: 'sent', bg_class: 'bg-success-message' });

  failureResponse = (msg: string): void =>
    this.showResponse({ msg, icon: 'send-fail', bg_class: 'bg-error-message' });

  showResponse(variables: ToastVars): void {
    this.hideResponse();
    drawFirst('mobile_wrapper', html('generic_response_template', variables));
    const toast = byId('generic_sent_message_container');
    this.setElement(toast);
    setTimeout(() => {
      toast?.classList.add('fade-out');
      setTimeout(() => toast?.remove(), shouldDisableAnimations() ? 0 : FADE);
    }, this.display_time);
  }

  hideResponse(): void {
    removeById('generic_sent_message_container');
  }
}
