/*
 * Lists people for hire and hires whoever the tapped button names, with target and cost read from
 * the button itself. In the card, `hire` calls back once there is an outcome: the card closes, its
 * opener is told, and then the purchase or the refusal is shown.
 */
import { commaSplitNumber } from '../../../app/controller/format';
import { loadedPlayer } from '../../../app/loaded_player';
import { ftuePostStage, GLOW } from '../../../app/tutorial/highlight';
import type { ActionPath } from '../../../contract';
import type { HiredOffer } from '../../../contract/squad';
import { act } from '../../../ui/action';
import type { CardKind } from '../../../ui/card_kind';
import { htmlWith, type Markup } from '../../../ui/markup';
import { equalsOne } from '../../../ui/outcome';
import { showPurchase } from '../../../ui/result_box';
import { answerRefusal, ownCredits } from '../../../ui/shortage';

const part = htmlWith('squad');

/** The shop lists them too. A tap on `.hire-squad` goes to `hire`. */
export const offerRows = (offers: HiredOffer[]): Markup => part('hired_offers_template', { offers });

/** Hires whoever the button stands for. `answered` makes way for what the server says. */
export async function hire(button: HTMLElement, answered?: () => void): Promise<void> {
  const { target, cost } = button.dataset;
  const hired = await act(button, target as ActionPath<'do_hire'>, {
    req_id: 'HiredAllianceItemView.acceptOffer',
    success: ['offer_response.txn', equalsOne],
  });
  // Without an outcome the callback doesn't run, so the card stays open.
  if (!hired) return;
  // Runs on a refusal as well, and before either result is shown; the opener therefore asks for
  // new data in both cases.
  answered?.();
  const result = { txn: hired.success, icon: 'hired' };
  if (hired.success)
    showPurchase({ ...result, msg: hired.message, cost, is_offer: true, success_color: 'yellow' });
  else answerRefusal(hired, cost, (msg) => showPurchase({ ...result, msg }));
}

interface Offers {
  generals: HiredOffer[];
  /** Runs once somebody was hired, or wasn't. */
  hired(): void;
}

export const hired_purchase: CardKind<Offers> = {
  analytics: 'inline_card_hired_purchase',
  draw: ({ data }) =>
    part('hired_purchase_template', {
      credits: commaSplitNumber(ownCredits()),
      rows: data.generals.length > 0 ? offerRows(data.generals) : '',
    }),
  drawn({ element }) {
    const player = loadedPlayer();
    // Only the first offer is highlighted, and only for a player still in the tutorial.
    const first = player && player.isInFtue() && element.querySelector('.hire-squad');
    if (first) ftuePostStage(first, GLOW);
  },
  taps: {
    'click .hire-squad': (card, button) =>
      hire(button, () => {
        card.close();
        card.data.hired();
      }),
  },
};
