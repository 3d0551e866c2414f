import { QorLanguage } from '../../plugins/qor_language';
import { byId } from '../../ui/dom';
import { openLayer } from '../../ui/layers';
import { html } from '../../ui/markup';
import { slideUp } from '../../ui/slide';

/** Says that a mail is on its way. Whoever asked for it answers its taps. */
export function showEmailSent(password_reset: boolean, close: () => void): HTMLElement {
  const texts = QorLanguage.extend('secure', { password_reset });
  const panel = openLayer(html('secure_account_sent_email_panel_template', texts), { close });
  slideUp(byId('secure_acct_email_panel'));
  return panel;
}
