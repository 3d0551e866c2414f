import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { openStorePage } from '../../../ui/store_page';

const UNTIL = 'apple_native_install_ts';
const SKIPPED = 'apple_native_install_count';

/** A player in a phone's browser may have the app. Skipping puts the offer off, and each time counts. */
export const install_ios_app: CardKind = {
  analytics: 'card_install_ios_app',
  draw: () => html('card_install_app_template', QorLanguage.extend('card')),
  way_out: '#bb_dismiss_ios_card',
  taps: {
    'click #bb_download_ios_app': (card) => {
      openStorePage('ios');
      card.close();
    },
    'click #bb_dismiss_ios_card': (card) => {
      const now = Math.floor(Date.now() / 1000);
      framework.incrementCounter(SKIPPED);
      framework.writeInteger(UNTIL, now + Number(framework.config('app_install_prompt_interval')));
      card.close();
    },
  },
};
