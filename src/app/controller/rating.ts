import { framework } from '../../plugins/framework';
import { openCard } from '../../ui/cards';

const FIRST_LEVEL = 10;
const DAY = 86_400;

const daysSince = (key: string): number => {
  const then = Number(framework.getString(key));
  return then ? Math.floor((Date.now() / 1000 - then) / DAY) : Number.POSITIVE_INFINITY;
};

/** Asks an experienced player to rate the app: weekly at most, and again four months after a rating. */
export function promptForRating(): void {
  const user = framework.fetchObject('user');
  if (!framework.isNativeApp() || !user || Number(user.get('lvl')) < FIRST_LEVEL) return;
  if (daysSince('last_rated_ts') >= 120 && daysSince('last_rate_request_ts') >= 7) {
    openCard('feedback', { rate: true });
  }
}
