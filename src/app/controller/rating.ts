import { framework } from '../../plugins/framework';
import { openCard } from '../../ui/cards';
import { everyDays, promptLimit } from '../../ui/prompt_limit';
import { loadedPlayer } from '../loaded_player';

const FIRST_LEVEL = 10;
export const afterRating = promptLimit('last_rated_ts', everyDays(120));
export const afterAsking = promptLimit('last_rate_request_ts', everyDays(7));

/** Asks an experienced player to rate the app: weekly at most, and again four months after a rating. */
export function promptForRating(): void {
  const player = loadedPlayer();
  if (!framework.isNativeApp() || !player || (player.get('lvl') ?? 0) < FIRST_LEVEL) return;
  if (afterRating.allows() && afterAsking.allows()) openCard('feedback', { rate: true });
}
