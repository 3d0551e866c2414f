/*
 * Offers the store's new version when update_available arrives, with the event's data as the
 * card's data. The card locks its layer, and as it holds the player, a missing way out is not
 * reported. Once drawn, it marks the user's record.
 */
import type { VersionInfo } from '../../../app/controller/version';
import type { AnswerTo } from '../../../contract';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { showCard } from '../../../ui/cards';
import { html } from '../../../ui/markup';
import { openStorePage } from '../../../ui/store_page';

interface UpdateOffer extends Omit<AnswerTo<'check_version'>, 'version'> {
  target?: VersionInfo;
}

/** A new version stands in the store. */
export const update: CardKind<UpdateOffer> = {
  analytics: 'card_update_app',
  locks: true,
  lasting: true,
  holds: true,
  draw({ data: { target, can_close, desc, update_bullets } }) {
    const variables = {
      // Anything else: the game can't be played without it.
      can_close: can_close === true,
      update_description: desc,
      version_title: target && `New in v${target.major}.${target.minor}`,
      update_bullets,
    };
    return html('card_update_template', QorLanguage.extend('card', variables));
  },
  drawn() {
    // The card may come up before there is a user; then nothing is marked.
    const user = framework.fetchObject('user');
    if (user) user.set('upgrade_pending', true);
  },
  taps: {
    'click #update_card_close': (card) => {
      // This button lets the card go before the store opens, while the forced one leaves it
      // standing.
      card.close();
      openStorePage();
    },
    'click #update_card_force': () => openStorePage(),
    'click .bb_close_upgrade_card': (card) => card.close(),
  },
  follows: { update_available: (offer) => showCard('update', offer) },
};
