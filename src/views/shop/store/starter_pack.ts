import { saleFace, sellFor } from '../../../app/controller/sale_faces';
import type { AnswerTo } from '../../../contract';
import type { Credited, StarterPack } from '../../../contract/shop';
import type { Txn } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { picture } from '../../../ui/picture';
import { resultBox } from '../../../ui/result_box';
import { itemReward, pointRewards, type Reward, rewardTiles } from '../../../ui/rewards';
import { typeName } from '../items/item_rows';
import { buy } from './purchase';

export function packContents({ items, ...refills }: StarterPack['payout_array']): Reward[] {
  const type = QorLanguage.fetch('starter.type');
  return [
    ...pointRewards(refills, 'energy', 'fp', 'hired'),
    ...listOf(items).map((item) => ({
      ...itemReward(item),
      note: item.inventory_type && `${type} ${typeName(item.inventory_type)}`,
    })),
  ];
}

const secondsLeft = ({ offer_expiry }: Partial<StarterPack>): number => integer(offer_expiry) ?? 0;

/** The offer. Once it's bought, the pack is shown with a word of thanks, and nothing is left to buy. */
function drawPack(answer: StarterPack, thanks?: string) {
  const pack = {
    ...answer,
    ends: secondsLeft(answer) > 0,
    face: saleFace(answer.pack_id, 'starterpk', QorLanguage.fetch('starter.buy_now')),
    sale: picture(`sale_corner_${answer.discount}`),
    contents: rewardTiles(packContents(answer.payout_array)),
    result: thanks && resultBox({ color: 'green', msg: thanks }),
    bought: Boolean(thanks),
  };
  return html('starter_pack_template', QorLanguage.extend('starter', pack));
}

export const starter_pack: CardKind<unknown, AnswerTo<'get_starter_pack'>> = {
  load: () => framework.ask('get_starter_pack/', { req_id: 'InlineCardView.renderStarterPack' }),
  draw: ({ answer }) => (answer.txn ? drawPack(answer) : false),
  drawn: ({ answer, element }) => answer.txn && sellFor(secondsLeft(answer), 'starter_pack_timer', element),
  taps: {
    'click #bb_purchase_starter_pack'(card, control) {
      const { answer } = card;
      if (!answer.txn) return;
      const granted = (response: Credited & Txn) => {
        const thanks = response.msg || QorLanguage.fetch('starter.thanks');
        if (card.open) draw(card.element, drawPack(answer, thanks));
        else openCard('purchase_response', response);
        framework.notify('starter_pack_purchased', 'carousel');
      };
      const say = (msg: string, color: string) => {
        draw('starter_pack_result', resultBox({ color, msg }));
        byId('starter_pack_result')?.scrollIntoView();
      };
      buy(control, answer.pack_id, 'starterpk', granted, say);
    },
  },
};
