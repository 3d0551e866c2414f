import type { FightAchievement } from '../../../contract/fights';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** How far the player is from the next marks of a fighter. */
export const battle_achievements: CardKind<FightAchievement[]> = {
  draw: ({ data }) =>
    html('battle_achievements_template', QorLanguage.extend('inline_card', { achievements: data })),
};
