import { QorLanguage } from '../../plugins/qor_language';
import { byId } from '../../ui/dom';
import { drawFirst, html } from '../../ui/markup';
import { slideUp } from '../../ui/slide';

/** Says that a mail is on its way. It is closed like the forms that led to it: by removing `secure_account_bg`. */
export function showEmailSent(place: string, password_reset: boolean): void {
  const texts = QorLanguage.extend('secure', { password_reset });
  drawFirst(place, html('secure_account_sent_email_panel_template', texts));
  slideUp(byId('secure_acct_email_panel'));
}
