import type { User } from '../../../app/models/user';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { tellNews } from '../../../ui/news';
import { afterDrawing } from '../../../ui/page';

/** What a player has reached. Only an achievement has an id; anything else is a new level. */
export interface Alert {
  a_id?: number | string;
  skl_pts?: number | string;
  ofr_pts?: number | string;
}

let handled: unknown;

/** Takes the news off the player's record. An answer may be merged twice: its list is news once. */
export function pushAlerts(user: User): void {
  const alerts = user.get('alert');
  if (!Array.isArray(alerts) || alerts.length === 0) return;
  // The same news may come again, and then it has changed.
  user.set('alert', [], { silent: true });
  if (alerts === handled) return;
  handled = alerts;
  for (const alert of alerts as Alert[]) {
    const open = () => openCard(alert.a_id === undefined ? 'lvl_up' : 'achievement', alert);
    // In the tutorial a new level is a step: its card comes at once, and once only.
    if (alert.a_id === undefined && user.isInFtue()) afterDrawing(open);
    else tellNews(open);
  }
}

export const isCardOpen = (): boolean => byId('inline_card_container') !== null;
