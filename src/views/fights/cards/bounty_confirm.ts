import { openScreen } from '../../../app/open_screen';
import type { Bounty } from '../../../contract/fights';
import type { Count, PlainText } from '../../../contract/values';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { notRefused, serverError } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { standingView } from '../../../ui/registered';
import { type ResultRow, showPurchase } from '../../../ui/result_box';

interface Quote {
  profile: { u_id: Count; name?: PlainText };
  response: Partial<Bounty>;
  /** "chat": it came from a profile, which stays open. */
  src?: string;
}

export const bounty_confirm: CardKind<Quote> = {
  draw({ data: { profile, response } }) {
    const { bounty_list_label: list = '' } = response;
    const card = { ...response, name: profile.name, title: list.toUpperCase(), inline: list.toLowerCase() };
    return html('bounty_confirm_template', QorLanguage.extend('inline_card', card));
  },
  taps: {
    'click .bb_place_hit': placeHit,
    'click .bb_redirect_to_hitlist': (card) => {
      card.close();
      const profile = standingView('profile_modal');
      if (profile) profile.closeProfileModal();
      openScreen('fight_hitlist_list_view');
    },
  },
};

async function placeHit(card: Card<Quote>, button: HTMLElement): Promise<void> {
  const { profile, src } = card.data;
  const placed = await act(button, path('do_add_to_hitlist_target', profile.u_id, 1), {
    req_id: 'InlineCardView.confirmBountyPlayer',
    success: ['response.txn', notRefused],
  });
  if (!placed) return;
  card.close(src === 'chat');
  const { success, message, record } = placed;
  if (!record) return;
  const { bonus_xp, war_pts, war_xp, war_msg = '' } = record;
  const gained = (text: string): ResultRow => ({ icon: 'currency-xp', text, look: 'gained' });
  const rows = [
    bonus_xp && gained(`Bounty Blitz Bonus +${bonus_xp} XP`),
    war_pts && gained(`${war_xp ? `+${war_xp} XP ` : ''}+${war_pts} WP ${war_msg}`),
  ].filter(Boolean) as ResultRow[];
  const msg = message || (success ? '' : serverError());
  showPurchase({ txn: success, msg, rows });
}
