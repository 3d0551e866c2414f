import type { User } from '../../../app/models/user';
import { openCard } from '../../../ui/cards';
import { byId, removeById } from '../../../ui/dom';

/** What a player has reached. Only an achievement has an id; anything else is a new level. */
export interface Alert {
  a_id?: number | string;
  skl_pts?: number | string;
  ofr_pts?: number | string;
}

/** One card at a time: the others wait. */
const waiting: Alert[] = [];
let handled: unknown;

/** Takes the news off the player's record. An answer may be merged twice: its list is news once. */
export function pushAlerts(user: User): void {
  const alerts = user.get('alert');
  if (!Array.isArray(alerts) || alerts.length === 0) return;
  // The same news may come again, and then it has changed.
  user.set('alert', [], { silent: true });
  if (alerts === handled) return;
  handled = alerts;
  waiting.push(...alerts);
  renderAlert();
}

/** Shows the next one in the place of the card that is open. */
export function renderAlert(): void {
  removeById('inline_card_container');
  const next = waiting.shift();
  if (next) openCard(next.a_id === undefined ? 'lvl_up' : 'achievement', next);
}

export const forgetAlerts = (): void => {
  waiting.length = 0;
};

export const isCardOpen = (): boolean => byId('inline_card_container') !== null;
