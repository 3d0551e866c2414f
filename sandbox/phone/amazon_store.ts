import type { AmazonStore } from '../../src/phone';
import { askStore, receiptFor, type Sale } from '../world/sales';
import { describe, type Shop } from './shop';

/** Answers each request with an id at once, and with an event later. */
export class PretendedAmazonStore implements AmazonStore {
  private readonly handlers: { event: string; handler: (data: object) => void }[] = [];
  private requests = 0;

  constructor(
    private readonly shop: Shop,
    private readonly userId: string,
  ) {}

  async purchase({ sku }: { sku: string }): Promise<{ requestId: string }> {
    return this.answer('purchaseResponse', async () => {
      const sale = await this.shop.sell(sku).catch(() => undefined);
      return sale ? { status: 'SUCCESSFUL', purchaseReceipt: receiptOf(sale) } : { status: 'FAILED' };
    });
  }

  async getProductData({ skus }: { skus: string[] }): Promise<{ requestId: string }> {
    return this.answer('getProductDataResponse', async () => ({
      productDataMap: Object.fromEntries(
        skus.map((sku) => {
          const { title, price } = describe(sku);
          return [sku, { sku, title, price }];
        }),
      ),
    }));
  }

  async getPurchaseUpdates(): Promise<{ requestId: string }> {
    return this.answer('getPurchaseUpdatesResponse', async () => ({
      receipts: (await this.shop.openSales()).map(receiptOf),
      hasMore: false,
    }));
  }

  addListener(event: string, handler: (data: object) => void): void {
    this.handlers.push({ event, handler });
  }

  async notifyFulfillment({ receiptId }: { receiptId: string }): Promise<void> {
    await this.shop.close(askStore('amz', receiptId, '')!.id);
  }

  private answer(event: string, work: () => Promise<object>): { requestId: string } {
    const requestId = `${Date.now()}.${this.requests++}`;
    const amazonUserData = { userId: this.userId, marketplace: 'US' };
    work().then((outcome) => {
      const response = { requestId, amazonUserData, ...outcome };
      for (const row of this.handlers.filter((one) => one.event === event)) row.handler({ response });
    });
    return { requestId };
  }
}

const receiptOf = ({ id, sku }: Sale) => ({
  receiptId: receiptFor({ id, sku }),
  sku,
  productType: 'CONSUMABLE',
});
