import type { Item, Price } from '../../../contract/items';
import type { Loyalty } from '../../../contract/loot';
import type { Count } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { figure } from '../../../ui/numbers';

type Steps = Pick<Loyalty, 'loyalty_tiers' | 'tier' | 'next_tier_percent'>;

/** How far the player is on the way from tier to tier. The first has no way before it. */
export const tierSteps = ({ loyalty_tiers, tier, next_tier_percent }: Steps) =>
  listOf(loyalty_tiers).map((name, index) => {
    const reached = index <= Number(tier);
    const next = index === Number(tier) + 1;
    return {
      name,
      reached,
      first: index === 0,
      percent: reached ? 100 : (next && figure(next_tier_percent)) || 0,
    };
  });

export const allCompleted = ({ loyalty_tiers, tier }: Steps): boolean =>
  Number(tier) === listOf(loyalty_tiers).length - 1;

const inPoints = (cost: Count): Price => ({
  price: String(cost),
  price_num: Number(cost),
  icon: 'loyalty',
  name_short: 'LP',
});

/** The offers by their tiers, the lowest first, as items that a page can sell. */
export const offerGroups = ({ loyalty_offers }: Pick<Loyalty, 'loyalty_offers'>) =>
  listOf(loyalty_offers)
    .map(({ tier, tier_name, offers }) => ({
      tier: Number.parseInt(String(tier), 10),
      tier_name,
      offers: listOf(offers).map(
        ({ cost, ...offer }): Item => ({
          ...offer,
          cost: cost === undefined ? undefined : inPoints(cost),
        }),
      ),
    }))
    .sort((a, b) => a.tier - b.tier);
