import { loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { gamerPoints } from './gamer_points_data';

/** A whole day's gamer points. */
const ALL = 16_000;

/** How far the player has come with today's gamer points. */
export const gamer_points: CardKind = {
  context: 'gamer_point_view',
  // Another control explains the points.
  way_out: '.alert-close',
  draw() {
    const player = loadedPlayer();
    const { value } = gamerPoints(player ? player.toJSON() : {}, {});
    const variables = { complete: value === ALL };
    return html('gamer_points_card_template', QorLanguage.extend('gamer_points', variables));
  },
  drawn() {
    findView('gamer_point_view').render();
  },
};
