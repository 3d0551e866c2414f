import type { Feature, FeatureGates } from '../../src/contract/player';
import type { Player } from './player';

/** The level from which each feature is open. */
const UNLOCKS = {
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
} satisfies Partial<Record<Feature, number>>;

type Locked = keyof typeof UNLOCKS;
const features = Object.keys(UNLOCKS) as Locked[];

export const isOpen = (feature: Locked, player: Player): boolean => player.level >= UNLOCKS[feature];

export const unlockLevel = (feature: Locked): number => UNLOCKS[feature];

/** For someone who has looked at everything that is open. */
export const seenFeatures = (player: Player): Record<string, number> =>
  Object.fromEntries(features.map((feature) => [feature, Number(isOpen(feature, player))]));

/** For somebody who has yet to hear of everything that opens. */
export const unseenFeatures = (): Record<string, number> =>
  Object.fromEntries(features.map((feature) => [feature, 0]));

export function featureGates(player: Player): FeatureGates {
  const locked = features.filter((feature) => !isOpen(feature, player));
  return {
    tier: locked.length,
    locked_features: locked,
    feature_unlock_lvls: UNLOCKS,
    has_seen_feature_unlocked: player.seenFeatures,
  };
}
