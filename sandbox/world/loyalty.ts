import type { Item } from './goods';
import type { Player } from './player';

/** How many points have to be earned for each tier, and what it gives on top of every purchase. */
export const LOYALTY_TIERS = [
  { name: 'Bronze', from: 0, bonus: 0 },
  { name: 'Silver', from: 1_000, bonus: 5 },
  { name: 'Gold', from: 4_000, bonus: 10 },
  { name: 'Platinum', from: 12_000, bonus: 20 },
];

interface Keepsake extends Item {
  points: number;
  tier: number;
}

/** Things that only loyalty points buy. */
export const keepsakes: Keepsake[] = [
  { id: '41', name: 'Machete', type: 'weapon', attack: 10, defense: 2, cost: 0, points: 120, tier: 0 },
  { id: '42', name: 'Backpack', type: 'armor', attack: 0, defense: 11, cost: 0, points: 150, tier: 0 },
  { id: '43', name: 'Pistol Gun', type: 'weapon', attack: 18, defense: 4, cost: 0, points: 420, tier: 1 },
  { id: '44', name: 'Police Car', type: 'vehicle', attack: 14, defense: 20, cost: 0, points: 800, tier: 2 },
  { id: '45', name: 'Helicopter', type: 'vehicle', attack: 42, defense: 40, cost: 0, points: 3_000, tier: 3 },
];

export interface Loyalty {
  points: number;
  earned: number;
}

export const tierOf = ({ loyalty }: Player): number =>
  LOYALTY_TIERS.filter(({ from }) => loyalty.earned >= from).length - 1;

/** What a purchase for so many dollars brings in the player's tier. */
export const loyaltyFor = (player: Player, dollars: number): number =>
  Math.round(dollars * 10 * (1 + LOYALTY_TIERS[tierOf(player)]!.bonus / 100));

export function earnLoyalty(player: Player, dollars: number): void {
  const points = loyaltyFor(player, dollars);
  player.loyalty.points += points;
  player.loyalty.earned += points;
}
