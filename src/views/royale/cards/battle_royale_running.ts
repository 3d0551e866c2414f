import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** The app was closed in the middle of a match that the player has paid for. */
export const battle_royale_running: CardKind = {
  draw: () => html('battle_royale_running_template', QorLanguage.extend('battle_royale_running')),
  taps: {
    'click .bb_br_back_to_match'(card) {
      card.close();
      openScreen('battle_royale_view');
    },
  },
};
