import { formatNumber, shouldDisableAnimations } from '../../../app/controller/format';
import { playSoundEffect } from '../../../app/controller/sounds';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId, removeById } from '../../../ui/dom';
import { drawLast, html } from '../../../ui/markup';

/** Where a change is shown. */
const CELLS: Record<string, string> = {
  hp: 'header_hp_container',
  en: 'header_en_container',
  st: 'header_st_container',
  fp: 'header_fp_container',
};

/** Modes with a header of their own tell what was gained and lost there. */
const MODE_HEADERS = [
  'minigame_header_container',
  'faction_wars_header_container',
  'battle_arena_header_container',
];

/** In milliseconds, with the time to fade. */
const LIFETIME = 2000;

export interface Floater {
  key: string;
  change: number;
  /** The gauge has reached its maximum. */
  full?: boolean;
}

/** What was gained or lost just now, over the cell that it changed. */
export class Floaters {
  private removal?: ReturnType<typeof setTimeout>;

  show(floaters: Floater[]): void {
    this.clear();
    if (MODE_HEADERS.some(byId)) return;
    const fade = !shouldDisableAnimations();
    for (const { key, change, full } of floaters) {
      const template = change > 0 ? 'header_val_pos_template' : 'header_val_neg_template';
      const val = full ? QorLanguage.fetch('header.full') : formatNumber(Math.abs(change));
      drawLast(CELLS[key]!, html(template, { key, val, fade }));
      if (full && change > 0) playSoundEffect('attribute_refill');
    }
    this.removal = setTimeout(() => this.clear(), LIFETIME);
  }

  clear(): void {
    clearTimeout(this.removal);
    removeById(...Object.keys(CELLS).map((key) => `bb_header_mod_${key}`));
  }
}
