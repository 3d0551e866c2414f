import { renewPage } from '../../../../app/controller/connection';
import type { RaidPass } from '../../../../contract/raids';
import { askOnce } from '../../../../ui/action';
import type { Card, CardKind } from '../../../../ui/card_kind';
import { findView } from '../../../../ui/registered';
import { showRefusal } from '../../../../ui/result_panel';
import { answerRefusal } from '../../../../ui/shortage';
import { part } from '../../texts';
import { readList } from '../refused';
import { priceOf } from './raid_pass';

export const raid_pass_modal: CardKind<RaidPass> = {
  draw: ({ data }) => part('raid_pass_modal_template', { ...data, price: priceOf(data) }),
  taps: { 'click .raid-pass-button': buyRaidPass },
};

/** A sale answers with the whole list anew, where the pass can be used. */
async function buyRaidPass(card: Card<RaidPass>, button: HTMLElement): Promise<void> {
  const reply = await askOnce(button, 'buy_raid_pass', { req_id: 'BattleSubView.buyRaidPass' });
  if (reply.state !== 'answered') return;
  const { answer } = reply;
  const bought = readList(answer);
  if (bought.success && answer.bosses) {
    card.close();
    findView('battle_sub_view').refresh(answer);
  } else {
    answerRefusal(bought, priceOf(card.data), (text) => {
      // The player may have bought it in another browser.
      renewPage();
      showRefusal(text);
    });
  }
}
