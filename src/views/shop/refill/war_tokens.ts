import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { framework } from '../../../plugins/framework';
import { some } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { askOnce } from '../../../ui/action';
import { byId } from '../../../ui/dom';
import { equalsOne, readOutcome } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { answerRefusal } from '../../../ui/shortage';

/**
 * Buys war tokens, for an ally when one is named. Faction wars says how it went. False when no answer came: else the offer
 * has to go.
 */
export async function refillTokens(control: Element, receiver = ''): Promise<boolean> {
  const reply = await askOnce(control, path('do_refill_war_tokens', receiver), {
    req_id: receiver ? 'TokenPanelView.buyTokens' : 'InlineCardView.buyTokensAuto',
  });
  if (reply.state !== 'answered') return false;
  const refill = readOutcome(reply.answer, 'response.txn', equalsOne);
  if (!refill.success) {
    const unable = QorLanguage.fetch('faction_wars.unable_to_purchase_tokens');
    const price = framework.config<number>('faction_wars.token_refill_cost') || undefined;
    answerRefusal(refill.message ? refill : { ...refill, message: unable }, price, (msg) =>
      framework.notify('render_msg', 'faction_wars', msg),
    );
    return true;
  }
  const { header, data } = some(reply.answer.response) ?? {};
  logAnalyticsEvent('war', { action: 'token_refill' });
  framework.notify('tokens_purchased', 'faction_wars', refill.message);
  framework.notify('wars_header_change', 'faction_wars', header);
  if (data && byId('fw_user_profile_contents')) {
    framework.notify('tokens_gifted', 'faction_wars', { u_id: data.u_id, qty: data.token });
  }
  return true;
}
