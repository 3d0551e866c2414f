import type { Count } from '../../../ui/numbers';
import type { Item, Price } from '../items/item';

/** An item for loyalty points: its cost is a bare number of them. */
interface LoyaltyOffer extends Omit<Item, 'cost'> {
  cost?: Count;
}

export interface LoyaltyAnswer {
  lp_available?: Count;
  /** Their names, the lowest first, and the place of the player's own among them. */
  loyalty_tiers?: string[];
  tier?: Count;
  tier_name?: string;
  next_tier_name?: string;
  next_tier_percent?: Count;
  loyalty_offers?: { tier: Count; tier_name: string; offers: LoyaltyOffer[] }[];
}

/** How far the player is on the way from tier to tier. The first has no way before it. */
export const tierSteps = ({ loyalty_tiers = [], tier, next_tier_percent }: LoyaltyAnswer) =>
  loyalty_tiers.map((name, index) => {
    const reached = index <= Number(tier);
    const next = index === Number(tier) + 1;
    return {
      name,
      reached,
      first: index === 0,
      percent: reached ? 100 : next ? Number(next_tier_percent) : 0,
    };
  });

export const allCompleted = ({ loyalty_tiers = [], tier }: LoyaltyAnswer): boolean =>
  Number(tier) === loyalty_tiers.length - 1;

const inPoints = (cost: Count): Price => ({ price: String(cost), price_num: Number(cost), icon: 'loyalty' });

/** The offers by their tiers, the lowest first, as items that a page can sell. */
export const offerGroups = ({ loyalty_offers = [] }: LoyaltyAnswer) =>
  loyalty_offers
    .map(({ tier, tier_name, offers }) => ({
      tier: Number.parseInt(String(tier), 10),
      tier_name,
      offers: offers.map(
        ({ cost, ...offer }): Item => ({ ...offer, ...(cost !== undefined && { cost: inPoints(cost) }) }),
      ),
    }))
    .sort((a, b) => a.tier - b.tier);
