import type { FeatureGates } from '../../../contract/player';
import type { Count, Maybe } from '../../../contract/values';
import { listOf, some } from '../../../plugins/given';

/** What the player is told of one feature. */
export interface FeatureInfo {
  info_id: string;
  unlock_lvl?: number | string;
  /** It has just opened, and the player hasn't seen that yet. */
  unlocked: boolean;
}

/** Which features the server holds back from the player, and until when. */
export interface GatedFeatures {
  tier: unknown;
  locked_features: string[];
  feature_unlock_lvls: Record<string, number>;
  /** 0 until the player has noticed that the feature is open. */
  has_seen_feature_unlocked: Record<string, number>;
}

export const nothingGated = (): GatedFeatures => ({
  tier: false,
  locked_features: [],
  feature_unlock_lvls: {},
  has_seen_feature_unlocked: {},
});

/** The server sends texts for numbers, and an empty list for an empty record. */
const numbers = (record: Maybe<Record<string, Count>> | undefined): Record<string, number> =>
  Object.fromEntries(Object.entries(some(record) ?? {}).map(([name, value]) => [name, Number(value)]));

export const readGatedFeatures = (record: Partial<FeatureGates>): GatedFeatures => ({
  tier: record.tier,
  locked_features: listOf(record.locked_features),
  feature_unlock_lvls: numbers(record.feature_unlock_lvls),
  has_seen_feature_unlocked: numbers(record.has_seen_feature_unlocked),
});

export const isLocked = (features: GatedFeatures, feature: string): boolean =>
  features.locked_features.includes(feature);

/** Open, and the player hasn't noticed yet. */
export const hasJustOpened = (features: GatedFeatures, feature: string): boolean =>
  !isLocked(features, feature) && features.has_seen_feature_unlocked[feature] === 0;
