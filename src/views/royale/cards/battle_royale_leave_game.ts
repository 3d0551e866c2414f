import { QorLanguage } from '../../../plugins/qor_language';
import { callback } from '../../../ui/callback';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';

/** A match that is left goes on without the player. */
export const battle_royale_leave_game: CardKind = {
  way_out: '.bb_br_close_leave_game',
  draw: () => html('battle_royale_leave_template', QorLanguage.extend('battle_royale_leave_game')),
  taps: {
    'click .bb_br_leave_game'(card) {
      findView('battle_royale_game_view').leaveGame(callback(() => card.close()));
    },
    'click .bb_br_close_leave_game': (card) => card.close(),
  },
};
