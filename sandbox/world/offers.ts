import { eventState } from './events';
import { type Item, rarities } from './goods';
import { HOUR } from './time';
import type { World } from './world';

/** Something rare that is on offer for credits. */
interface Offer {
  item: string;
  price: number;
  /** Its discount in percent. */
  save?: number;
  /** How many there are for everybody. */
  stock?: number;
  /** Only while this runs. */
  during?: 'rareItem' | 'saleItems';
}

const OFFERS: Offer[] = [
  { item: '31', price: 60, during: 'rareItem' },
  { item: '32', price: 35, stock: 5 },
  { item: '33', price: 18, save: 30, during: 'saleItems' },
  { item: '34', price: 24, save: 20, during: 'saleItems' },
];

const leftOf = (world: World, { item, stock = 0 }: Offer): number =>
  Math.max(0, stock - (world.sold.get(item) ?? 0));

const runs = (world: World, { during }: Offer): boolean => !during || eventState(world, during).active;

/** What the shop's first page has, also what has just sold out. */
export const offered = (world: World): Item[] =>
  OFFERS.filter((offer) => runs(world, offer)).map(({ item }) => rarities.find(({ id }) => id === item)!);

/** How its offer looks in a list. */
export function offerFields(world: World, { id }: Item) {
  const offer = OFFERS.find((each) => each.item === id && runs(world, each));
  const left = offer?.during && eventState(world, offer.during).left;
  return {
    ...(offer && { save: offer.save ?? 0 }),
    ...(left && { e_ts: left, exp: `${Math.ceil(left / HOUR)}h` }),
    ...(offer?.stock && { is_qty: 1 as const, rem: leftOf(world, offer) || (false as const) }),
  };
}

export interface Price {
  amount: number;
  credits: boolean;
}

/** What one costs now. Undefined when nobody sells it, or not so many. */
export function priceOf(world: World, { id, cost, credits }: Item, count = 1): Price | undefined {
  const offer = OFFERS.find(({ item }) => item === id);
  if (offer) {
    const open = runs(world, offer) && (!offer.stock || leftOf(world, offer) >= count);
    return open ? { amount: offer.price, credits: true } : undefined;
  }
  if (credits) return { amount: credits, credits: true };
  return cost ? { amount: cost, credits: false } : undefined;
}
