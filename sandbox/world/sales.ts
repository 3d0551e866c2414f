/** Something that a store has sold. */
export interface Sale {
  id: string;
  sku: string;
  /** The player whom the order named. */
  account?: string;
}

/** The pretended stores write into a receipt what a real one tells a server that shows it. */
export const receiptFor = (...sales: Sale[]): string =>
  JSON.stringify(sales.map(({ id, sku, account }) => ({ id, sku, account })));

/** Stands in for the question to the store of the phone. */
export function askStore(platform: string, receipt: string, order: string): Sale | undefined {
  const sales = salesOn(receipt);
  // The receipt of an iPhone lists all open sales. Any other is about one, whatever order it is told with.
  return platform.endsWith('ios') ? sales.find(({ id }) => id === order) : sales[0];
}

function salesOn(receipt: string): Sale[] {
  try {
    const sales = JSON.parse(receipt);
    return Array.isArray(sales) ? sales : [];
  } catch {
    return [];
  }
}
