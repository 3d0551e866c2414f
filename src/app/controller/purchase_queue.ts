import { framework } from '../../plugins/framework';
import { loadedPlayer } from '../loaded_player';
import { isReporting } from './payment_report';

/** How often each transaction was reported since the app started. */
const tries = new Map<string, number>();

const triesOf = (transaction: string): number => tries.get(transaction) ?? 0;

export const countTry = (transaction: string) => tries.set(transaction, triesOf(transaction) + 1);

/** What the player has paid for and the server hasn't dealt with: products by transactions. */
export function paidFor(): [transaction: string, sku: string][] {
  const player = loadedPlayer();
  if (!player) return [];
  const id = String(player.get('u_id'));
  return Object.entries(framework.plugin('QorPurchase', 'getPendingPurchases') || {})
    .filter(([, { buyer }]) => !buyer || buyer === id)
    .map(([transaction, { purchase }]) => [transaction, purchase.id]);
}

/** The least tried first: none blocks another. */
export function nextPurchase(): string | undefined {
  const [next] = paidFor()
    .map(([transaction]) => transaction)
    .filter((transaction) => !isReporting(transaction))
    .sort((a, b) => triesOf(a) - triesOf(b));
  return next;
}

/** In milliseconds, by the tries before. */
const PAUSES = [1000, 5000, 15_000, 60_000, 300_000, 900_000];
let planned: ReturnType<typeof setTimeout> | undefined;

export function planNextReport(report: () => void): void {
  clearTimeout(planned);
  const next = nextPurchase();
  if (next) planned = setTimeout(report, PAUSES[Math.min(triesOf(next), PAUSES.length - 1)]);
}
