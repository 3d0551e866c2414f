import { loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** What the support team has to say to this player. */
export const warning_modal: CardKind = {
  draw() {
    const player = loadedPlayer();
    const message = player && player.get('warning_message');
    return (
      Boolean(message) && html('warning_card_template', QorLanguage.extend('warning_message', { message }))
    );
  },
};
