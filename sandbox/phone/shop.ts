import type { PhoneDesk } from './desk';
import type { Disk } from './disk';

/** Something paid for. */
export interface Sale {
  id: string;
  sku: string;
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
  const number = Number(/\d+$/.exec(sku)?.[0] ?? 0);
  return { title: kind ? GOODS[kind]! : sku, price: `$${(number % 10) * 5 + 1}.99`, currency: 'USD' };
}

/** What both kinds of store share: a person who pays or not, and sales that stay open until the app closes them. */
export class Shop {
  constructor(
    private readonly desk: PhoneDesk,
    private readonly disk: Disk,
  ) {}

  /** Undefined when the person cancelled. */
  async sell(sku: string): Promise<Sale | undefined> {
    const { title, price } = describe(sku);
    const answer = await this.desk.ask('buy', {
      title: `Buy ${title} (${sku}) for ${price}?`,
      choices: {
        pay: 'Pay',
        cancel: 'Cancel',
        fail: 'Let it fail',
        kill: 'Pay, and the app dies before it hears of it',
      },
    });
    if (answer === 'fail') throw { code: 6777003, message: 'The store is out of order' };
    if (answer === 'cancel') return undefined;
    const sale = { id: `GPA.${Date.now()}-${Math.random().toString().slice(2, 8)}`, sku };
    await this.disk.keep('sales', sale.id, sale);
    if (answer !== 'kill') return sale;
    this.desk.kill();
    return new Promise(() => {});
  }

  openSales(): Promise<Sale[]> {
    return this.disk.recallAll('sales');
  }

  async close(id: string): Promise<void> {
    await this.disk.forget('sales', id);
    this.desk.note(`Sale closed: ${id}`);
  }
}
