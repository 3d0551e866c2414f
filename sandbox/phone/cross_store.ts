import type { PhoneStore, StoreProduct, StoreUpdate } from '../../src/phone';
import { describe, type Sale, type Shop } from './shop';

type Handler = (product: StoreProduct) => void;

const IOS_RECEIPTS = 'sk_receiptForTransaction';

/** The App Store or Google Play. */
export class PretendedStore implements PhoneStore {
  readonly types = { CONSUMABLE: 'consumable' };
  private readonly products = new Map<string, StoreProduct>();
  private readonly handlers: { update: StoreUpdate; handler: Handler }[] = [];
  private refreshed = () => {};

  constructor(
    private readonly shop: Shop,
    private readonly ios: boolean,
  ) {}

  register({ id }: { id: string }): void {
    this.products.set(id, { id, ...describe(id) });
  }

  get(id: string): StoreProduct | undefined {
    return this.products.get(id);
  }

  async order(id: string): Promise<StoreProduct | undefined> {
    const sale = await this.shop.sell(id);
    if (sale) this.deliver(sale);
    else this.tell('cancelled', { id, ...describe(id) });
    return this.get(id);
  }

  onUpdate(_alias: string, update: StoreUpdate, handler: Handler): void {
    this.handlers.push({ update, handler });
  }

  onRefreshed(handler: () => void): void {
    this.refreshed = handler;
  }

  async refresh(): Promise<void> {
    for (const sale of await this.shop.openSales()) this.deliver(sale);
    this.refreshed();
  }

  finish({ transaction }: StoreProduct): void {
    if (transaction?.id) this.shop.close(transaction.id);
  }

  private deliver({ id, sku }: Sale): void {
    const receipt = `receipt of ${id}`;
    if (this.ios) keepReceipt(id, receipt);
    const transaction = this.ios
      ? { type: 'ios-appstore', id, receipt }
      : { type: 'android-playstore', id, purchaseToken: receipt };
    this.tell('approved', { id: sku, ...describe(sku), transaction });
  }

  private tell(update: StoreUpdate, product: StoreProduct): void {
    for (const { handler } of this.handlers.filter((row) => row.update === update)) handler(product);
  }
}

/** The plug-in keeps the receipts of iOS in the app's own storage, which may be full. */
function keepReceipt(id: string, receipt: string): void {
  const receipts = JSON.parse(localStorage.getItem(IOS_RECEIPTS) ?? '{}');
  try {
    localStorage.setItem(IOS_RECEIPTS, JSON.stringify({ ...receipts, [id]: receipt }));
  } catch (error) {
    console.warn('Pretended phone ::', error);
  }
}
