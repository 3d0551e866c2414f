import type { PhoneStore, StoreNews, StoreProduct } from '../../src/phone';
import { receiptFor, type Sale } from '../world/sales';
import { describe, type Shop } from './shop';

/** The App Store or Google Play. */
export class PretendedStore implements PhoneStore {
  readonly types = { CONSUMABLE: 'consumable' };
  private readonly products = new Map<string, StoreProduct>();
  private news!: StoreNews;

  constructor(
    private readonly shop: Shop,
    private readonly ios: boolean,
  ) {}

  register({ id }: { id: string }): void {
    this.products.set(id, { id, ...describe(id) });
  }

  async open(news: StoreNews): Promise<void> {
    this.news = news;
    this.shop.onPaid = (sale) => this.deliver(sale);
    for (const sale of await this.shop.openSales()) this.deliver(sale);
    news.ready();
  }

  get(id: string): StoreProduct | undefined {
    return this.products.get(id);
  }

  async order(id: string, account: string): Promise<boolean> {
    const sale = await this.shop.sell(id, account);
    if (sale?.unpaid) this.news.pending(await this.purchaseOf(sale));
    else if (sale) this.deliver(sale);
    return sale !== undefined;
  }

  private async deliver(sale: Sale): Promise<void> {
    this.news.approved(await this.purchaseOf(sale), () => this.shop.close(sale.id));
  }

  private async purchaseOf(sale: Sale): Promise<StoreProduct> {
    const { id, sku, account } = sale;
    const transaction = this.ios
      ? { type: 'ios-appstore', id, receipt: await this.appleReceipt() }
      : { type: 'android-playstore', id, purchaseToken: receiptFor(sale), account };
    return { id: sku, ...describe(sku), transaction };
  }

  /** It tells nobody who ordered. */
  private async appleReceipt(): Promise<string> {
    const open = await this.shop.openSales();
    return receiptFor(...open.map(({ id, sku }) => ({ id, sku })));
  }
}
