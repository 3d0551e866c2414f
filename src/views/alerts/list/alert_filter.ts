import { loadedPlayer } from '../../../app/loaded_player';
import type { Notifications } from '../../../contract/common';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { byId } from '../../../ui/dom';
import { badgeText } from '../../../ui/numbers';
import { findView } from '../../../ui/registered';
import { type AlertFilter, alertCounts } from './alerts';

const NAMES: Record<AlertFilter, TextOf<'game_alert'>> = {
  all: 'all',
  invite: 'invites',
  earnings: 'earnings',
  boost: 'boosts',
};

/** Draws the filter with how many of each kind wait: as an answer counts them, or else the player's record. */
export function drawFilter(
  chosen: AlertFilter,
  notifications: Notifications | undefined,
  choose: (key: string | number) => void,
): void {
  const filter = findView('filter_view');
  const player = loadedPlayer();
  // The one filter may serve another screen by now.
  if (!player || !byId('alert_filter_container')) return;
  const counts = alertCounts(notifications ?? player.get('notifications'));
  filter.destroy_view();
  filter.postInit({
    view_name: 'alert',
    filter_div: 'alert_filter_container',
    filter_item_list: Object.entries(NAMES).map(([key, name]) => ({
      key,
      name: QorLanguage.fetch(`game_alert.${name}`),
      badge: badgeText(counts[key as AlertFilter]),
      ...(key === chosen && { default: true }),
    })),
    has_badges: counts.all > 0,
    callback: choose,
  });
  filter.render();
}
