import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Card, CardKind } from '../../../ui/card_kind';
import { countdown } from '../../../ui/countdown';
import { removeById } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { picture } from '../../../ui/picture';
import { resultBox } from '../../../ui/result_box';
import {
  type ItemRecord,
  itemReward,
  type PointRecord,
  pointRewards,
  type Reward,
  rewardTiles,
} from '../../../ui/rewards';
import { buy } from './purchase';

interface StarterPackAnswer {
  txn?: boolean;
  dollar_cost: string;
  dollar_cost_original: string;
  discount: number | string;
  payout_count: number | string;
  pack_id: number | string;
  offer_expiry?: number | string;
  payout_array: PointRecord & { items?: (ItemRecord & { inventory_type?: string })[] };
}

export function packContents({ items = [], ...refills }: StarterPackAnswer['payout_array']): Reward[] {
  const type = QorLanguage.fetch('starter.type');
  return [
    ...pointRewards(refills, 'energy', 'fp', 'hired', 'stamina', 'cash'),
    ...items.map((item) => ({
      ...itemReward(item),
      note: item.inventory_type && `${type} ${item.inventory_type}`,
    })),
  ];
}

/** The offer, or what came of it: then the pack is shown once more, and nothing is left to buy. */
function drawPack({ answer }: Card<unknown, StarterPackAnswer>, result?: { color: string; msg: string }) {
  const pack = {
    ...answer,
    sale: picture(`sale_corner_${answer.discount}`),
    contents: rewardTiles(packContents(answer.payout_array)),
    result: result && resultBox(result),
    bought: result?.color === 'green',
  };
  return html('starter_pack_template', QorLanguage.extend('starter', pack));
}

export const starter_pack: CardKind<unknown, StarterPackAnswer> = {
  load: () => framework.ask('get_starter_pack/', { req_id: 'InlineCardView.renderStarterPack' }),
  draw: (card) => card.answer.txn === true && drawPack(card),
  drawn({ answer }) {
    const seconds = integer(answer.offer_expiry) ?? 0;
    if (seconds > 0) countdown({ id: 'starter_pack_timer', element: 'starter_pack_timer', seconds });
  },
  taps: {
    'click #bb_purchase_starter_pack'(card, control) {
      const show = (msg: string, color: string) => draw(card.element, drawPack(card, { color, msg }));
      const granted = ({ msg }: { msg?: string }) => {
        show(msg || QorLanguage.fetch('starter.thanks'), 'green');
        removeById('shop_starter_pack');
        framework.notify('starter_pack_purchased', 'carousel');
      };
      buy(control, card.answer.pack_id, 'starterpk', granted, show);
    },
  },
};
