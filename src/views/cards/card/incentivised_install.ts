/*
 * Picks one of three reward texts by the key of the data, and offers a way to the profile. A key
 * it doesn't know falls back to the plain message, and without a message the card closes undrawn.
 */
import { openScreen } from '../../../app/open_screen';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';

interface InstallReward {
  msg?: string;
  key?: string;
}

/** The reward for installing this game, or one of its sisters. */
export const incentivised_install: CardKind<InstallReward> = {
  analytics: 'card_incentivised_install',
  outlasts_doubt: true,
  draw({ data: { key, msg } }) {
    if (key === 'install_promo') {
      const reward = { name: framework.config('display_name'), fp: '25 FP' };
      return html(
        'card_install_promo_install_template',
        QorLanguage.extend(['card', 'install_promo'], reward),
      );
    }
    if (key === 'sister_app') {
      const reward = { name: 'Ostrel: Sarn' };
      return html('card_sister_app_install_template', QorLanguage.extend(['card', 'sister_app'], reward));
    }
    return msg ? html('card_incentivised_install_template', QorLanguage.extend('card', { msg })) : false;
  },
  taps: {
    // The modal belongs to the profile view, so the screen has to be open before it is asked for.
    // If openScreen gives a falsy result, the tap ends with the card closed.
    async 'click .bb_go_to_profile'(card) {
      card.close();
      if (!(await openScreen('profile_view', { req_id: 'CardView.goToProfile' }))) return;
      findView('profile_view').spawnOGModal();
    },
  },
};
