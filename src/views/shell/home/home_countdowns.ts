import { QorLanguage } from '../../../plugins/qor_language';
import { countdown } from '../../../ui/countdown';
import { byId, setText } from '../../../ui/dom';
import type { HomeData } from './home_data';

/** Each runs when its row shows one. */
export function startCountdowns(data: HomeData): void {
  const running = {
    home_challenge_shot_timer: data.key_timer_value,
    home_view_blitz_timer: data.blitz_timer_value,
    home_view_battle_arena_timer: data.battle_arena_timer_value,
  };
  for (const [element, seconds] of Object.entries(running)) {
    if (seconds === undefined) continue;
    countdown({ id: element, element, seconds, done: () => clear(element) });
  }
  if (data.estimated_next_draw_in > 0) {
    countdown({
      id: '#next-draw-timer',
      element: 'next-draw-timer',
      seconds: data.estimated_next_draw_in,
      done: () => setText('next-draw-timer', QorLanguage.fetch('home.in_progress')),
    });
  }
}

/** A label without its time says nothing. */
function clear(element: string): void {
  setText(element, '');
  byId(element)?.parentElement?.setAttribute('hidden', '');
}
