import { commaSplitNumber } from '../../../app/controller/format';
import type { GameClock, Minigame } from '../../../contract/minigames';
import { cameAt, secondsLeft } from '../../../ui/countdown';
import { byId, setText } from '../../../ui/dom';
import { draw } from '../../../ui/markup';
import { figure } from '../../../ui/numbers';
import { floatChange } from '../../shell/header/floaters';
import { part } from '../texts';

const FIGURES = { token: 'minigame_key_value', offer: 'minigame_header_offer' };

/** A new figure tells for a moment how it has changed. */
export function showFigure(key: keyof typeof FIGURES, value: number | string = 0): void {
  const place = byId(FIGURES[key]);
  const change = Number(value) - (figure(place?.textContent) ?? Number(value));
  setText(FIGURES[key], commaSplitNumber(value));
  if (place && change) floatChange(place.closest('.game-figure'), key, change);
}

const secondsOf = (clock?: GameClock): number => (clock ? secondsLeft(clock.time, cameAt(clock)) : 0);

/** Games that nobody has begun have a time in words, or none. */
export function showTimeLeft({ id, u_id, active, game_timer, time_left }: Minigame): void {
  const seconds = active && secondsOf(game_timer);
  const words = game_timer ? undefined : time_left;
  const clock = { clock: `${id}_${u_id}_clock`, seconds, words, shown: seconds || words };
  draw('minigame_time', part('minigame_time_template', clock));
}

export function showNextTurn({ id, u_id, shot_timer }: Minigame): void {
  const clock = { clock: `${id}_${u_id}_shot_clock`, seconds: secondsOf(shot_timer) };
  draw('minigame_next', part('minigame_next_template', clock));
}
