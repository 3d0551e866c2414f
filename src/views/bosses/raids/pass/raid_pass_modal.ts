import { QorLanguage } from '../../../../plugins/qor_language';
import { act } from '../../../../ui/action';
import type { Card, CardKind } from '../../../../ui/card_kind';
import { html } from '../../../../ui/markup';
import { notDenied } from '../../../../ui/outcome';
import { findView } from '../../../../ui/registered';
import { answerRefusal } from '../../../../ui/shortage';
import { priceOf, type RaidPass } from './raid_pass';

export const raid_pass_modal: CardKind<RaidPass> = {
  draw: ({ data }) =>
    html('raid_pass_modal_template', QorLanguage.extend('boss', { ...data, price: priceOf(data) })),
  taps: { 'click .raid-pass-button': buyRaidPass },
};

/** A sale answers with the whole list anew, where the pass can be used. */
async function buyRaidPass(card: Card<RaidPass>, button: HTMLElement): Promise<void> {
  const bought = await act(button, 'buy_raid_pass', {
    req_id: 'BattleSubView.buyRaidPass',
    success: ['response.txn', notDenied],
  });
  if (!bought) return;
  const { answer } = bought;
  const tab = findView('battle_sub_view');
  if (!Array.isArray(answer?.bosses)) answerRefusal(bought, priceOf(card.data));
  else if (tab) {
    card.close();
    tab.refresh(answer);
  }
}
