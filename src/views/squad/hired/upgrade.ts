/*
 * Shows what a hired member would gain from the next upgrade, and buys it. Once there is an
 * outcome the card closes and its opener is told, and after that the gain or the refusal appears.
 * Both are worked out from the member the card was opened with, not from refreshed data.
 */
import type { HiredMember } from '../../../contract/squad';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html, plainText } from '../../../ui/markup';
import { equalsOne, type Outcome } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { showPurchase } from '../../../ui/result_box';
import { answerRefusal, offerCredits } from '../../../ui/shortage';
import { training } from './member';

interface Chosen {
  member: HiredMember;
  /** Runs once the server has answered an upgrade. */
  upgraded(): void;
}

const text = (key: TextOf<'squad'>): string => QorLanguage.fetch(`squad.${key}`);

/** Somebody hired, and what they can still learn. */
export const hired_upgrade: CardKind<Chosen> = {
  analytics: 'inline_card_hired_upgrade',
  draw({ data: { member } }) {
    const card = { ...member, training: training(member) };
    return html('hired_upgrade_template', QorLanguage.extend('squad', card));
  },
  taps: { 'click #bb_hired_upgrade_purchase': upgrade },
};

async function upgrade(card: Card<Chosen>, button: HTMLElement): Promise<void> {
  const { member, upgraded } = card.data;
  const answered = await act(button, path('hired_upgrade', member.pa_id), { success: ['txn', equalsOne] });
  // Without an outcome the card stays open and nobody is told.
  if (!answered) return;
  card.close();
  upgraded();
  if (answered.success) showGain(member);
  else {
    // The message of the offer comes first; the general one fills in where it is missing.
    const message = answered.record?.offer_response?.msg ?? answered.message;
    refuse({ ...answered, message }, training(member)?.cost);
  }
}

function showGain(member: HiredMember): void {
  // Needs a member with an upgrade, as `training` gives undefined otherwise. Attack 10 with an
  // increase of 2 reads `12 (+2)`.
  const { cost, attack, defense, more_attack, more_defense } = training(member)!;
  showPurchase({
    txn: true,
    msg: text('upgraded'),
    image: member.img_lrg,
    cost,
    is_offer: true,
    success_color: 'yellow',
    rows: [
      { icon: 'icon-battle-axe', text: `${attack} (+${more_attack})`, look: 'gained' },
      { icon: 'icon-shield', text: `${defense} (+${more_defense})`, look: 'gained' },
    ],
  });
}

/** The server has words of its own for credits that are missing here. */
function refuse(refused: Outcome, cost?: number | string): void {
  // This refusal is recognized by its wording alone, in the player's language. If the server's
  // sentence and the `squad_upgrade_error` text drift apart, the general answer is shown instead
  // of the offer of credits.
  if (plainText(refused.message) === text('squad_upgrade_error')) offerCredits(cost);
  else answerRefusal(refused, cost, (msg) => showPurchase({ txn: false, msg, icon: 'hired' }));
}
