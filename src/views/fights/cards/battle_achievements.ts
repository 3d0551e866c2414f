import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

interface Achievement {
  name_text: string;
  info_text: string;
  skill_points?: number;
  offer_pts?: number;
  exp?: number;
  rounded_percent_completed: number;
}

/** How far the player is from the next marks of a fighter. */
export const battle_achievements: CardKind<Achievement[]> = {
  draw: ({ data }) =>
    html('battle_achievements_template', QorLanguage.extend('inline_card', { achievements: data })),
};
