import { storeProducts } from '../../src/app/config/store_products';

const KINDS = ['offerpoints', 'starterpk', 'piggybank', 'itempack', 'creditvault', 'itemcrate'] as const;
export type ProductKind = (typeof KINDS)[number];
export type Store = keyof typeof storeProducts;

export interface Product {
  sku: string;
  /** The number at its end, by which offers name it. */
  id: string;
  kind: ProductKind;
  /** In dollars. */
  price: number;
  /** Relief credits that come with it, besides what it holds. */
  credits: number;
}

/** Packs get bigger down the list, and their credits cheaper. */
const PACKS = [
  [4.99, 100],
  [9.99, 210],
  [19.99, 440],
  [29.99, 690],
  [49.99, 1_200],
  [74.99, 1_900],
  [99.99, 2_700],
  [149.99, 4_300],
] as const;
const OTHERS = {
  starterpk: [4.99, 60],
  piggybank: [2.99, 0],
  itempack: [9.99, 30],
  creditvault: [3.99, 0],
  itemcrate: [1.99, 20],
} as const;

const products: Product[] = Object.values(storeProducts).flatMap((skus) =>
  KINDS.flatMap((kind) =>
    skus
      .filter((sku) => sku.toLowerCase().includes(kind))
      .map((sku, index) => {
        const [price, credits] = kind === 'offerpoints' ? PACKS[index % PACKS.length]! : OTHERS[kind];
        return { sku, id: /\d+$/.exec(sku)![0], kind, price, credits };
      }),
  ),
);

export const findProduct = (sku: string): Product | undefined => products.find((each) => each.sku === sku);

const productsOf = (store: Store, kind: ProductKind): Product[] =>
  products.filter(
    (each) => each.kind === kind && (storeProducts[store] as readonly string[]).includes(each.sku),
  );

export const dollars = ({ price }: Product): string => `$${price}`;

const STORES: Record<string, Store> = { ios: 'ios', and: 'android', amz: 'amazon-fireos' };

/** The packs of credits in the shop. Products beyond them hold the same again. */
export const packsOf = (platform: string): Product[] => sold(platform, 'offerpoints').slice(0, PACKS.length);

/** What was saved is offered once it gives more for the money than any pack. */
export function isBargain(platform: string, credits: number): boolean {
  const [box] = sold(platform, 'creditvault');
  return (
    box !== undefined && packsOf(platform).every((pack) => credits / box.price > pack.credits / pack.price)
  );
}

/** What the store of the player's phone sells of a kind; a browser has none. */
export const sold = (platform: string, kind: ProductKind): Product[] => {
  const store = STORES[platform.replace('fb', '')];
  return store ? productsOf(store, kind) : [];
};
