import type { FactionRouter } from '../../../app/faction_router';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html, Markup } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { drawEach } from '../../../ui/rows';
import { factionItem } from '../list/faction_list_view';

/** The player has asked some factions to take them, and none has answered. */
export const faction_requests_modal: CardKind<FactionRouter> = {
  draw({ data: { requests } }) {
    const items = drawEach(requests, (faction) => factionItem(faction, 'cancel', true));
    const page = { num_requests: requests.length, items: new Markup(items.join('')) };
    return html('faction_requests_template', QorLanguage.extend('faction_wars', page));
  },
  taps: {
    'click .bb_cancel_faction_request'(card, button) {
      card.close();
      card.data.cancelRequest(button.dataset.fid!);
    },
    'click .bb_show_faction'(card, name) {
      card.close();
      findView('faction_list_view').showFaction(undefined, name);
    },
    'click .bb_view_faction_list'(card) {
      card.close();
      card.data.renderFactionList();
    },
  },
};

export const faction_remove_member_confirmation_modal: CardKind<{ member_uid: string }> = {
  draw: () => html('faction_remove_member_template', QorLanguage.extend('faction_remove_member')),
  taps: {
    'click .bb_faction_remove_member'(card) {
      card.close();
      findView('faction_view').removeMember(card.data.member_uid);
    },
  },
};

/** A faction that takes everybody who asks. */
export const faction_auto_accept_confirm: CardKind<{ faction_name: string; faction_id: string }> = {
  draw: ({ data }) => html('faction_auto_accept_template', QorLanguage.extend('faction', { ...data })),
  taps: {
    'click .bb_auto_join_faction_confirm'(_card, button) {
      findView('faction_view').acceptAutoJoin(button);
    },
  },
};
