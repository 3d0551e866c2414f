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
    countdown({ id: element, element, seconds, done: () => clear(element) });
  }
  countToDraw(data.estimated_next_draw_in);
}

/** The lottery has a clock of the same name: either makes way for the other. */
export function countToDraw(seconds: number): void {
  const element = 'next-draw-timer';
  const done = () => setText(element, QorLanguage.fetch('home.in_progress'));
  countdown({ id: `#${element}`, element, seconds, done });
}

/** A label without its time says nothing. */
function clear(element: string): void {
  setText(element, '');
  byId(element)?.parentElement?.setAttribute('hidden', '');
}
