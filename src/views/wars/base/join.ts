import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { qResetActionCount } from '../../../app/controller/stats';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { plainText } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import type { AnyWarMode } from './mode';
import { request } from './request';

/**
 * Joins a war from wherever the player is, and tells whether that went well. The mode and whoever else shows it hear of
 * it on the mode's channel.
 */
export async function joinWar(
  mode: AnyWarMode,
  control: Element | null,
  say: (why: string) => void,
): Promise<boolean> {
  const joined = await act(control, request(mode.paths.join), {
    success: ['response.txn', trueLike],
    req_id: 'BaseWarsLobbyView.joinWar',
  });
  if (joined?.success) tellJoined(mode);
  else if (joined) say(plainText(joined.message) || QorLanguage.fetch('wars.unable_to_join'));
  return joined?.success ?? false;
}

export function tellJoined({ key, analytics, counters }: AnyWarMode): void {
  framework.notify('joined_war', key);
  logAnalyticsEvent(analytics, { action: 'signup' });
  for (const counter of counters) qResetActionCount(counter);
}
