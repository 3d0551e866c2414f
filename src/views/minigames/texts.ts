import type { Minigame } from '../../contract/minigames';
import { QorLanguage, type TextOf } from '../../plugins/qor_language';
import { htmlWith } from '../../ui/markup';
import type { GameKind } from './kind';

/** A template with the texts that all minigames share. */
export const part = htmlWith('minigame');

export const text = (key: TextOf<'minigame'>): string => QorLanguage.fetch(`minigame.${key}`);

/** What several turns are called. Only for chips does the server's word stand for one and for several. */
export const unitsOf = ({ shot_label, game_type }: Minigame, units: GameKind['units']): string =>
  shot_label ? shot_label + (game_type === 'high_roller' ? '' : 's') : text(units);
