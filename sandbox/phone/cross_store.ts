import type { PhoneStore, StoreNews, StoreProduct } from '../../src/phone';
import { describe, type Sale, type Shop } from './shop';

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
    if (sale?.unpaid) this.news.pending(this.purchaseOf(sale));
    else if (sale) this.deliver(sale);
    return sale !== undefined;
  }

  private deliver(sale: Sale): void {
    this.news.approved(this.purchaseOf(sale), () => this.shop.close(sale.id));
  }

  private purchaseOf({ id, sku, account }: Sale): StoreProduct {
    const receipt = `receipt of ${id}`;
    const transaction = this.ios
      ? { type: 'ios-appstore', id, receipt }
      : { type: 'android-playstore', id, purchaseToken: receipt, account };
    return { id: sku, ...describe(sku), transaction };
  }
}
