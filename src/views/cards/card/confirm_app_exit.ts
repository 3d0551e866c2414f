import { phone } from '../../../phone';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** The back button asks this on the home screen; pressed again, it takes the question back. */
export const confirm_app_exit: CardKind = {
  place: 'top-0 bg-intro-card',
  draw: () => html('card_confirm_exit_template', QorLanguage.extend('system')),
  taps: {
    'click .bb_cancel_app_exit': (card) => card.close(),
    'click #bb_confirm_exit': (card) => {
      framework.log('CardView :: Exiting App');
      card.close();
      phone.exit?.();
    },
  },
};
