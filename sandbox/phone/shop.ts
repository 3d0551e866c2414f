import { dollars, findProduct } from '../world/products';
import type { Sale } from '../world/sales';
import type { PhoneDesk } from './desk';
import type { Disk } from './disk';

export interface Order extends Sale {
  /** Put off: a parent has to agree, or somebody brings the cash. */
  unpaid?: boolean;
}

const GOODS: Record<string, string> = {
  offerpoints: 'Premium points',
  starterpk: 'Starter pack',
  piggybank: 'Piggy bank',
  itempack: 'Item pack',
  creditvault: 'Credit vault',
  itemcrate: 'Item crate',
};

/** Gives each product some title and price of its own. */
export function describe(sku: string): { title: string; price: string; currency: string } {
  const kind = Object.keys(GOODS).find((name) => sku.toLowerCase().includes(name));
  const product = findProduct(sku);
  return { title: kind ? GOODS[kind]! : sku, price: product ? dollars(product) : '', currency: 'USD' };
}

/** What both kinds of store share: a person who pays or not, and sales that stay open until the app closes them. */
export class Shop {
  /** Hears of what was put off and is paid now. */
  onPaid = (_sale: Sale): void => {};

  constructor(
    private readonly desk: PhoneDesk,
    private readonly disk: Disk,
  ) {
    desk.payDebts = () => this.payDebts();
  }

  /** Undefined when the person cancelled. */
  async sell(sku: string, account?: string): Promise<Order | undefined> {
    const { title, price } = describe(sku);
    const answer = await this.desk.ask('buy', {
      title: `Buy ${title} (${sku}) for ${price}?`,
      choices: {
        pay: 'Pay',
        ...(this.desk.target !== 'amazon-fireos' && { later: 'Pay later, in cash' }),
        cancel: 'Cancel',
        fail: 'Let it fail',
        kill: 'Pay, and the app dies before it hears of it',
      },
    });
    if (answer === 'fail') throw { code: 6777003, message: 'The store is out of order' };
    if (answer === 'cancel') return undefined;
    const sale = { id: `GPA.${Date.now()}-${Math.random().toString().slice(2, 8)}`, sku, account };
    if (answer === 'later') {
      const debt = { ...sale, unpaid: true };
      await this.disk.keep('debts', sale.id, debt);
      return debt;
    }
    await this.disk.keep('sales', sale.id, sale);
    if (answer !== 'kill') return sale;
    this.desk.kill();
    return new Promise(() => {});
  }

  openSales(): Promise<Sale[]> {
    return this.disk.recallAll('sales');
  }

  debts(): Promise<Order[]> {
    return this.disk.recallAll('debts');
  }

  private async payDebts(): Promise<void> {
    for (const { unpaid: _, ...sale } of await this.debts()) {
      await this.disk.keep('sales', sale.id, sale);
      await this.disk.forget('debts', sale.id);
      this.onPaid(sale);
    }
  }

  async close(id: string): Promise<void> {
    await this.disk.forget('sales', id);
    this.desk.note(`Sale closed: ${id}`);
  }
}
