import type { AnswerTo } from '../../../contract';
import type { StarterPack } from '../../../contract/shop';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { countdown } from '../../../ui/countdown';
import { removeById } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { picture } from '../../../ui/picture';
import { resultBox } from '../../../ui/result_box';
import { itemReward, pointRewards, type Reward, rewardTiles } from '../../../ui/rewards';
import { typeName } from '../items/item_rows';
import { buy, ordered } from './purchase';

export function packContents({ items, ...refills }: StarterPack['payout_array']): Reward[] {
  const type = QorLanguage.fetch('starter.type');
  return [
    ...pointRewards(refills, 'energy', 'fp', 'hired', 'stamina', 'cash'),
    ...listOf(items).map((item) => ({
      ...itemReward(item),
      note: item.inventory_type && `${type} ${typeName(item.inventory_type)}`,
    })),
  ];
}

const secondsLeft = ({ offer_expiry }: Partial<StarterPack>): number => integer(offer_expiry) ?? 0;

/** The offer, or what came of it: then the pack is shown once more, and nothing is left to buy. */
function drawPack(answer: StarterPack, result?: { color: string; msg: string }) {
  const pack = {
    ...answer,
    ends: secondsLeft(answer) > 0,
    ordered: ordered(answer.pack_id, 'starterpk'),
    sale: picture(`sale_corner_${answer.discount}`),
    contents: rewardTiles(packContents(answer.payout_array)),
    result: result && resultBox(result),
    bought: result?.color === 'green',
  };
  return html('starter_pack_template', QorLanguage.extend('starter', pack));
}

export const starter_pack: CardKind<unknown, AnswerTo<'get_starter_pack'>> = {
  load: () => framework.ask('get_starter_pack/', { req_id: 'InlineCardView.renderStarterPack' }),
  draw: ({ answer }) => (answer.txn ? drawPack(answer) : false),
  drawn({ answer }) {
    const seconds = answer.txn ? secondsLeft(answer) : 0;
    if (seconds > 0) countdown({ id: 'starter_pack_timer', element: 'starter_pack_timer', seconds });
  },
  taps: {
    'click #bb_purchase_starter_pack'({ answer, element }, control) {
      if (!answer.txn) return;
      const show = (msg: string, color: string) => draw(element, drawPack(answer, { color, msg }));
      const granted = ({ msg }: { msg?: string }) => {
        show(msg || QorLanguage.fetch('starter.thanks'), 'green');
        removeById('shop_starter_pack');
        framework.notify('starter_pack_purchased', 'carousel');
      };
      buy(control, answer.pack_id, 'starterpk', granted, show);
    },
  },
};
