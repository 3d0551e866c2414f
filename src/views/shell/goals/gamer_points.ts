import { loadedPlayer } from '../../../app/loaded_player';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';

/** A day's worth of gamer points. */
const COMPLETE = 16_000;

/** How far the player has come with today's gamer points. */
export const gamer_points: CardKind = {
  draw() {
    const player = loadedPlayer();
    const earned = (['gp_boss', 'gp_battle', 'gp_help', 'gp_quest'] as const).reduce(
      (sum, field) => sum + ((player && player.get(field)) || 0),
      0,
    );
    return html('gamer_points_card_template', { complete: earned === COMPLETE });
  },
  drawn() {
    const points = findView('gamer_point_view', {
      lang_key: 'skill_alert',
      template_id: 'gamer_point_alert_template',
    });
    if (points) points.render();
  },
};
