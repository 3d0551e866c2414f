import { sellFor } from '../../../app/controller/sale_faces';
import type { CreditPacks } from '../../../contract/shop';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { discountRows, drawPacks } from './packs';

/** What the home screen knows of a deal. */
interface Deal {
  has_deal?: string;
  /** In seconds. */
  discount_time_left?: number | string;
}

const secondsLeft = ({ discount_time_left }: Deal): number => integer(discount_time_left) ?? 0;

/** Packs that cost less, or hold more, for a while. */
export const discount_offer_points: CardKind<Deal, CreditPacks> = {
  load: () =>
    framework.ask(path('load_credits', framework.currentTarget(), 0, 1), {
      req_id: 'DiscountOfferPointView.loadDiscounts',
    }),
  draw({ data, answer }) {
    const kind = data.has_deal === 'bonus' ? 'bonus' : 'discount';
    const card = {
      title: QorLanguage.fetch(`inline_card.${kind}_fp_title`),
      claim: QorLanguage.fetch(`inline_card.${kind}_fp_claim`),
      ends: secondsLeft(data) > 0,
      packs: drawPacks(discountRows(listOf(answer.credit_list)), 'bb_buy_credit'),
    };
    return html('inline_card_discount_fp_template', QorLanguage.extend(['starter', 'inline_card'], card));
  },
  drawn: ({ data, element }) => sellFor(secondsLeft(data), 'discount_points_modal_timer', element),
  taps: {
    'click .bb_buy_credit': (_card, control) => findView('shop_sub_view').buyCredits(undefined, control),
  },
};
