import { framework } from '../../plugins/framework';

/**
 * Who paid. A phone may hold the accounts of several players, and a store delivers a transaction
 * whenever it likes: it must be credited to the one who bought. Until its id is known, the product stands for it.
 */
const KEY = 'purchase_buyers';

type Buyers = Record<string, string>;

const buyers = (): Buyers => framework.getObject<Buyers>(KEY) || {};

export function rememberOrder(sku: string): void {
  const user = framework.fetchObject('user');
  if (user) framework.writeObject(KEY, { ...buyers(), [sku]: String(user.get('u_id')) });
}

export function rememberBuyer(transaction: string, sku: string): void {
  const { [sku]: buyer, ...others } = buyers();
  if (buyer) framework.writeObject(KEY, { ...others, [transaction]: buyer });
}

/** False when nobody knows: such a transaction is reported for whoever plays. */
export function buyerOf(transaction: string, sku?: string): string | false {
  const known = buyers();
  return known[transaction] ?? (sku && known[sku]) ?? false;
}

export function forgetBuyer(transaction: string): void {
  const { [transaction]: _, ...others } = buyers();
  framework.writeObject(KEY, others);
}
