import { playerField } from '../../../app/loaded_player';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { cleanStaffText, html } from '../../../ui/markup';

/** What the support team has to say to this player. */
export const warning_modal: CardKind = {
  draw() {
    const message = playerField('warning_message');
    if (!message) return false;
    const texts = QorLanguage.extend('warning_message', { message: cleanStaffText(message) });
    return html('warning_card_template', texts);
  },
};
