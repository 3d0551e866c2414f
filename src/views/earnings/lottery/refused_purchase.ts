import type { RefusedTickets } from '../../../contract/earnings';
import { QorLanguage } from '../../../plugins/qor_language';
import { answerRefusal, ownCredits } from '../../../ui/shortage';
import { toast } from '../../../ui/toast';

/** Credits are only offered to players who lack them: a limit that was reached can't be bought off. */
export function refusePurchase({ status, points_needed, msg = '' }: RefusedTickets, price?: number): void {
  if (status === 'purchased_exceed_limit') {
    toast.failure(QorLanguage.fetch('lottery.purchased_exceed_limit'));
    return;
  }
  const missing = Number(points_needed) || 0;
  answerRefusal({ success: false, message: msg }, missing > 0 ? ownCredits() + missing : price);
}
