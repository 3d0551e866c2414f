import { resetSoftContext } from '../../../app/controller/contexts';
import { phone } from '../../../phone';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { closeOnBack } from '../../../ui/back_button';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

const NAME = 'confirm_app_exit';

function close(card: Card): void {
  resetSoftContext(NAME);
  card.close();
}

/** The back button asks this on the home screen; pressed again, it takes the question back. */
export const confirm_app_exit: CardKind = {
  place: 'top-0 bg-intro-card',
  draw: () => html('card_confirm_exit_template', QorLanguage.extend('system')),
  drawn: (card) => closeOnBack(NAME, () => card.close()),
  taps: {
    'click .bb_cancel_app_exit': close,
    'click #bb_confirm_exit': (card) => {
      framework.log('CardView :: Exiting App');
      close(card);
      phone.exit?.();
    },
  },
};
