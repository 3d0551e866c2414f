import type { FeatureGates } from '../../src/contract/player';
import type { Player } from './player';

/** The level from which each feature is open. */
const UNLOCKS: Record<string, number> = {
  alert: 2,
  shop: 2,
  inventory: 2,
  quests: 3,
  news: 4,
  mob: 2,
  bank: 5,
  chat: 5,
  messages: 5,
  faction: 6,
  gifts: 7,
  boosts: 7,
  hitlist: 8,
  rivals: 8,
  boss: 10,
  gamer_points: 10,
  challenges: 12,
  lottery: 29,
  battle_arena: 25,
};

export const isOpen = (feature: string, player: Player): boolean => player.level >= (UNLOCKS[feature] ?? 0);

export const unlockLevel = (feature: string): number => UNLOCKS[feature] ?? 0;

/** For someone who has looked at everything that is open. */
export const seenFeatures = (player: Player): Record<string, number> =>
  Object.fromEntries(Object.keys(UNLOCKS).map((feature) => [feature, Number(isOpen(feature, player))]));

/** For somebody who has yet to hear of everything that opens. */
export const unseenFeatures = (): Record<string, number> =>
  Object.fromEntries(Object.keys(UNLOCKS).map((feature) => [feature, 0]));

export function featureGates(player: Player): FeatureGates {
  const locked = Object.keys(UNLOCKS).filter((feature) => !isOpen(feature, player));
  return {
    tier: locked.length,
    locked_features: locked,
    feature_unlock_lvls: UNLOCKS,
    has_seen_feature_unlocked: player.seenFeatures,
  };
}
