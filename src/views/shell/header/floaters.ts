import { formatNumber, shouldDisableAnimations } from '../../../app/controller/format';
import { playSoundEffect } from '../../../app/controller/sounds';
import { QorLanguage } from '../../../plugins/qor_language';
import { removeById } from '../../../ui/dom';
import { drawLast, find, html, type Target } from '../../../ui/markup';

/** Where a change is shown. */
const CELLS: Record<string, string> = {
  hp: 'header_hp_container',
  en: 'header_en_container',
  st: 'header_st_container',
  fp: 'header_fp_container',
};

/** In milliseconds, with the time to fade. */
const LIFETIME = 2000;

export interface Floater {
  key: string;
  change: number;
  /** The gauge has reached its maximum. */
  full?: boolean;
}

/**
 * Tells what was gained or lost just now, in the cells that it changed. Wars and minigames have figures of their own,
 * and tell it there.
 */
export function showFloaters(floaters: Floater[]): void {
  if (document.querySelector('.own-figures')) return;
  for (const { key, change, full } of floaters) {
    floatChange(CELLS[key]!, key, change, full ? QorLanguage.fetch('header.full') : undefined);
    if (full && change > 0) playSoundEffect('attribute_refill');
  }
}

/** Says for a moment, at a figure in any header, how it has changed. */
export function floatChange(figure: Target, key: string, change: number, words?: string): void {
  removeById(`bb_header_mod_${key}`);
  const template = change > 0 ? 'header_val_pos_template' : 'header_val_neg_template';
  const val = words ?? String(formatNumber(Math.abs(change)));
  drawLast(figure, html(template, { key, val, length: val.length + 1, fade: !shouldDisableAnimations() }));
  const floater = find(figure)?.lastElementChild;
  setTimeout(() => floater?.remove(), LIFETIME);
}
