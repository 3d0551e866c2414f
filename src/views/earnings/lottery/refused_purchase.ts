import { loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage } from '../../../plugins/qor_language';
import { answerRefusal } from '../../../ui/shortage';
import { toast } from '../../../ui/toast';
import type { PurchaseAnswer } from './lottery';

/** Credits are only offered to players who lack them: a limit that was reached can't be bought off. */
export function refusePurchase({ status, points_needed, msg = '' }: PurchaseAnswer, price?: number): void {
  if (status === 'purchased_exceed_limit') {
    toast.failure(QorLanguage.fetch('lottery.purchased_exceed_limit'));
    return;
  }
  const player = loadedPlayer();
  const credits = Number(player && player.get('offer_num')) || 0;
  const missing = Number(points_needed) || 0;
  answerRefusal({ success: false, message: msg }, missing > 0 ? credits + missing : price);
}
