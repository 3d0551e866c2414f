import { loadedPlayer } from '../../../app/loaded_player';
import type { EventName } from '../../../events';
import { framework } from '../../../plugins/framework';
import { draw, html } from '../../../ui/markup';
import { tellNews } from '../../../ui/news';
import { percentOf } from '../../../ui/numbers';

/** In milliseconds. */
const SHOWN = 2000;

let hiding: number | undefined;
let stepped = false;

const strip = () => document.querySelector('.faction-quest-progress-header');

const inResult = (): boolean => {
  const context = framework.fetchObject('context');
  return context && context.current_context_type === 'fullscreen';
};

/**
 * A step in the faction's quest drops out under the header for a moment. It waits until the player has left the result
 * of a fight or a job, and makes way for the next one: there it would hide what they have just won.
 */
export function followFactionQuest(event: EventName): void {
  if (event === 'context_changed' && inResult()) strip()?.classList.remove('show');
  if (event === 'user_authenticated') stepped = false;
  if (event === 'faction_quest_increment') stepped = true;
  if (!stepped) return;
  tellNews(() => {
    if (!stepped || inResult()) return;
    stepped = false;
    flash();
  });
}

function flash(): void {
  const player = loadedPlayer();
  const { fq_prog, fq_max = 0, fq_comp, fq_title, fq_prog_tag } = player ? player.toJSON() : {};
  const place = strip();
  if (!place || !fq_prog) return;
  const percent = percentOf(fq_prog, fq_max);
  const text = `${fq_comp || `${fq_prog}/${fq_max}`} (${percent}%)`;
  draw(place, html('faction_quest_strip_template', { fq_title, fq_prog_tag, percent, text }));
  place.classList.add('show');
  clearTimeout(hiding);
  hiding = window.setTimeout(() => place.classList.remove('show'), SHOWN);
}
