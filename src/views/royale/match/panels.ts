import { QorLanguage } from '../../../plugins/qor_language';
import { byId, setText } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { isStocked } from './match';
import type { Player } from './player';
import { own, type Region, secondsTo, text } from './region';

/** 1 out of reach, 2 getting over it. */
const runState = ({ inventory }: Player): number => inventory.evading.state;

/** Minutes and seconds while the player rests, else seconds. */
export function runClock(player: Player, runEndsAt: number, now: number): string {
  const state = runState(player);
  if (state === 1) return String(secondsTo(runEndsAt, now));
  if (state !== 2) return String(player.inventory.currentVehicle.runDuration ?? '');
  const left = secondsTo(runEndsAt, now, Math.floor);
  return `${Math.floor(left / 60)}:${String(left % 60).padStart(2, '0')}`;
}

const run = own(
  (player, { runEndsAt }, now) => [runState(player), runState(player) && secondsTo(runEndsAt, now)],
  (player, { runEndsAt }, now) => {
    const button = byId('br_game_runaway')!;
    const state = runState(player);
    button.dataset.state = String(state);
    const clock = state === 1 || state === 2 ? runClock(player, runEndsAt, now) : text('run');
    button.firstElementChild!.textContent = clock;
  },
);

/** What slides up from below: something to buy, or the way out of everybody's reach. */
const panel = own(
  (player, { panel, buying, costs }) => [
    panel,
    costs,
    ...(panel === 'medkit' ? [player.medKitsPurchased, player.medkitPurchaseCap, buying.medkit] : []),
    ...(panel === 'vitality' ? [player.vitalityBoost, player.vitalityCap, buying.vitality] : []),
    ...(panel === 'runaway' ? [runState(player), player.inventory.currentVehicle.name] : []),
  ],
  (player, match) => {
    const { panel, buying, costs } = match;
    const container = byId('br_slide_up_panel_container')!;
    container.classList.toggle('translate-y-200', !panel);
    container.classList.toggle('invisible', !panel);
    // It keeps its words while it goes.
    if (!panel) return;
    const state = runState(player);
    const { currentVehicle } = player.inventory;
    const full = panel !== 'runaway' && isStocked(match, panel);
    const variables = {
      cost_values: costs,
      player,
      full,
      cooldown: state === 2,
      vehicle: Boolean(currentVehicle.name) && currentVehicle,
      closed: panel === 'runaway' ? state === 1 || state === 2 : full || Boolean(buying[panel]),
    };
    const section = `battle_royale_${panel}_panel` as const;
    draw('br_slide_up_panel_content', html(`${section}_template`, QorLanguage.extend(section, variables)));
  },
);

const runTime = own(
  (player, { panel, runEndsAt }, now) => [panel, runState(player), runClock(player, runEndsAt, now)],
  (player, { runEndsAt }, now) => setText('br_runaway_timer', runClock(player, runEndsAt, now)),
);

/** What is opened from the screen's lower edge, and the button that shows how a run goes. */
export const panels: Region[] = [run, panel, runTime];
