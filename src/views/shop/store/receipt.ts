import { formatNumber } from '../../../app/controller/format';
import { openScreen } from '../../../app/open_screen';
import type { Credited, PayPack } from '../../../contract/shop';
import type { Count, MarkupText } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { itemReward, type Reward, rewardTiles } from '../../../ui/rewards';

/** What was bought for real money. */
export interface Receipt extends Pick<Credited, 'offer_points' | 'items'> {
  msg?: MarkupText;
  /** A pack lists its own things, and they are all that is shown. */
  pay_pack?: PayPack;
  loyalty_points?: Count;
}

export function bought({ offer_points, items, pay_pack }: Receipt): Reward[] {
  const packed = listOf(pay_pack?.payout_array?.items);
  if (packed.length > 0) return packed.map(itemReward);
  const credits = { icon: 'currency-credit', name: `${offer_points} ${QorLanguage.fetch('global.credit')}` };
  return [...(offer_points ? [credits] : []), ...listOf(items).map(itemReward)];
}

export const purchase_response: CardKind<Receipt> = {
  outlasts_doubt: true,
  draw({ data }) {
    const points = data.loyalty_points || data.pay_pack?.loyalty_points;
    const rewards = bought(data);
    const card = {
      msg: data.msg,
      rewards: rewardTiles(rewards),
      points: points && formatNumber(points, { truncate: false, comma_split: true }),
    };
    return html('purchase_response_template', QorLanguage.extend('purchase_response', card));
  },
  taps: {
    'click #bb_feedback'(card) {
      card.close();
      findView('support_view').showContact();
    },
    'click #bb_use_loyalty_points'(card) {
      card.close();
      openScreen('shop_loyalty_view');
    },
    'click #purchase_response': (card) => card.close(),
  },
};
