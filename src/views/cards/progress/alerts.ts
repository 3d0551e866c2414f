import type { User } from '../../../app/models/user';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { tellNews } from '../../../ui/news';
import { afterDrawing } from '../../../ui/page';

let handled: unknown;

/** Takes the news off the player's record. An answer may be merged twice: its list is news once. */
export function pushAlerts(user: User): void {
  const alerts = user.get('alert');
  if (!Array.isArray(alerts) || alerts.length === 0) return;
  // The same news may come again, and then it has changed.
  user.set('alert', [], { silent: true });
  if (alerts === handled) return;
  handled = alerts;
  for (const alert of alerts) {
    const open = () => openCard(alert.a_id === undefined ? 'lvl_up' : 'achievement', alert);
    // In the tutorial a new level is a step: its card comes at once, and once only.
    if (alert.a_id === undefined && user.isInFtue()) afterDrawing(open);
    else tellNews(open);
  }
}

export const isCardOpen = (): boolean => byId('inline_card_container') !== null;
