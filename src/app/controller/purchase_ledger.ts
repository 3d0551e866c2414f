import { framework } from '../../plugins/framework';

interface Entry {
  /** Empty when nobody knows: such a transaction is reported for whoever plays. */
  buyer: string;
  /** When the server was last asked to credit it. */
  tried: number;
}

/** Players by the product that they ordered and the store hasn't delivered yet. */
const ORDERS = 'purchase_orders';
/** Stored transactions by their ids. */
const LEDGER = 'purchase_ledger';

const read = <T>(key: string): Record<string, T> => framework.getObject<Record<string, T>>(key) || {};

/**
 * Who paid. A phone may hold the accounts of several players, and a store delivers a transaction whenever it
 * likes: it must be credited to whoever ordered its product last.
 */
export function bookArrivals(): Record<string, Entry> {
  const known = read<Entry>(LEDGER);
  const orders = read<string>(ORDERS);
  const ledger: Record<string, Entry> = {};
  for (const id of Object.keys(framework.plugin('QorPurchase', 'getPendingPurchases') || {})) {
    const { id: sku = '' } = framework.plugin('QorPurchase', 'getPurchase', [id]) || {};
    ledger[id] = known[id] ?? { buyer: orders[sku] ?? '', tried: 0 };
    if (!known[id]) delete orders[sku];
  }
  framework.writeObject(LEDGER, ledger);
  framework.writeObject(ORDERS, orders);
  return ledger;
}

/** Gives back how to forget the order, should nothing come of it. */
export function bookOrder(sku: string, buyer: string): () => void {
  bookArrivals();
  const before = read<string>(ORDERS);
  framework.writeObject(ORDERS, { ...before, [sku]: buyer });
  return () => framework.writeObject(ORDERS, { ...read(ORDERS), [sku]: before[sku] });
}

/** The player's transaction that has waited longest since its last try: one that is stuck blocks no other. */
export function takeNext(player: string, isBusy: (transaction: string) => boolean): string | undefined {
  const ledger = bookArrivals();
  const [next] = Object.entries(ledger)
    .filter(([id, { buyer }]) => !isBusy(id) && (!buyer || buyer === player))
    .sort(([, a], [, b]) => a.tried - b.tried);
  if (!next) return undefined;
  const [id, entry] = next;
  entry.tried = Date.now();
  framework.writeObject(LEDGER, ledger);
  return id;
}
