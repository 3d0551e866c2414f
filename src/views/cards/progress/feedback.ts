import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { afterAsking, afterRating } from '../../../app/controller/rating';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';

interface Feedback {
  /** Asks for a rating; otherwise the card only leads to the support team. */
  rate?: boolean;
}

/** What the player thinks of the game: happy ones rate it, the others tell the support team. */
export const feedback: CardKind<Feedback | undefined> = {
  context: 'feedback_view',
  draw({ data }) {
    const rate = data?.rate === true;
    logAnalyticsEvent(rate ? 'rate_modal' : 'feedback_modal');
    if (rate) afterAsking.remember();
    const section = rate ? 'rate_modal' : 'feedback_modal';
    return html('inline_card_feedback_template', QorLanguage.extend(section, { rates: rate }));
  },
  taps: {
    'click #bb_rate'(card) {
      logAnalyticsEvent('rate_modal_click_rate');
      afterRating.remember();
      if (framework.plugin('QorRating', 'isDialogRateSupported')) {
        framework.plugin('QorRating', 'dialogRate', [() => {}, storeReview]);
      } else storeReview();
      card.close(true);
    },
    'click #bb_rate_feedback': (card) => tellSupport(card, 'rate_modal_click_feedback', true),
    'click #bb_feedback': (card) => tellSupport(card, 'feedback_modal_click_feedback', false),
  },
};

function tellSupport(card: Card, event: string, silent: boolean): void {
  logAnalyticsEvent(event);
  card.close(silent);
  findView('support_view').showContact();
}

/** The store's page where reviews are written, on platforms that have one. */
function storeReview(): void {
  const pages = framework.config<Record<string, string>>('appstore_review_url');
  const page = pages && pages[framework.currentTarget()];
  if (page) framework.openWebPage(page);
}
