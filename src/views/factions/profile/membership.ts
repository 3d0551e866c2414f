import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { getLastViewedFactionID, isCurrentContext } from '../../../app/controller/contexts';
import { newFactionRouter } from '../../../app/factions';
import { keptFor } from '../../../app/kept';
import { openScreen } from '../../../app/open_screen';
import type { HomeFaction } from '../../../contract/shell';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { whenUncovered } from '../../../ui/layers';
import { draw, html, plainText } from '../../../ui/markup';
import { equalsOne, notDenied, serverError, wordsFor } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { sayRefusal } from '../answers';
import type { Faction } from '../faction';

const say = (msg: string): void => openCard('modal', plainText(msg));

/** Names of factions that haven't answered yet, by their ids. */
const asked = keptFor<string>('asked_factions', 30 * 86_400);

/** Its leaders decide. Until then the player can take it back. */
export async function askToJoin({ id: faction, name }: Faction, button: HTMLElement): Promise<void> {
  logAnalyticsEvent('faction', { action: 'join' });
  const sent = await act(button, path('do_send_faction_request', faction, 0, 0, 1), {
    success: ['txn', notDenied],
    brings: true,
    req_id: 'FactionView.joinFaction',
  });
  if (!sent) return;
  const { code, requests, txn, faction_response: response } = sent.answer;
  if (code === 'in_faction') say(QorLanguage.fetch('faction.only_one'));
  else if (requests) {
    const router = newFactionRouter();
    router.setData(
      sent.answer.in_faction === true ? (sent.answer as HomeFaction) : { in_faction: false, requests },
    );
    router.route();
  } else if (!sent.success) sayRefusal(sent);
  else if (response || txn || sent.message) {
    asked.keep(faction, name);
    say(response?.msg || sent.message || wordsFor(true));
    const cancel = html('faction_cancel_invite_template', QorLanguage.extend('faction', { f_id: faction }));
    draw('faction_membership_action', cancel);
  }
}

/** The player is in a faction now. Whoever had asked learns it here; a page that still says otherwise loads again. */
export function hearOfFaction(id: string): void {
  const name = asked.read()[id];
  if (!name) return;
  asked.keep(id, '');
  toast.success(QorLanguage.fetch('faction.taken_in').replace('%s', name));
  whenUncovered(() => {
    if (isCurrentContext('faction_list_view')) openScreen('faction_list_view');
    else if (isCurrentContext('faction_view')) findView('faction_view').loadFaction(getLastViewedFactionID());
  });
}

/** Some factions take everybody who asks. */
export async function joinAtOnce(faction: string, button: HTMLElement): Promise<void> {
  logAnalyticsEvent('faction', { action: 'auto_join' });
  const joined = await act(button, path('send_auto_join_request', faction, 0, 0, 1), {
    success: ['txn_result', equalsOne],
    req_id: 'FactionView.autoJoinFaction',
  });
  if (!joined?.record) return;
  say(joined.message || serverError());
  if (joined.success) await findView('faction_view').loadFaction(joined.record.faction_id);
}
