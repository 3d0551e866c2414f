import { loadedPlayer } from '../../../app/loaded_player';
import { draw, html } from '../../../ui/markup';
import { percentOf } from '../../../ui/numbers';

/** In milliseconds. */
const SHOWN = 2000;

let hiding: number | undefined;

/** A step in the faction's quest drops out under the header for a moment. The record still tells of the one before. */
export function flashFactionQuest(): void {
  const player = loadedPlayer();
  const { fq_prog, fq_max = 0, fq_comp, fq_title, fq_prog_tag } = player ? player.toJSON() : {};
  const strip = document.querySelector('.faction-quest-progress-header');
  if (!strip || !fq_prog) return;
  const done = Math.min(fq_prog + 1, fq_max);
  const percent = percentOf(done, fq_max);
  const text = `${fq_comp || `${done}/${fq_max}`} (${percent}%)`;
  draw(strip, html('faction_quest_strip_template', { fq_title, fq_prog_tag, percent, text }));
  strip.classList.add('show');
  clearTimeout(hiding);
  hiding = window.setTimeout(() => strip.classList.remove('show'), SHOWN);
}
