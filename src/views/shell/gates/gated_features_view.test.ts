// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { GameConfig } from '../../../app/config/game_config';
import { testBed } from '../../../app/test_bed';
import { GatedFeaturesView } from './gated_features_view';

test('the record of a new player is read once, and says what is locked until the next one signs in', () => {
  const bed = testBed();
  const view = new GatedFeaturesView();
  view.framework = Object.assign(bed.context.framework, {
    config: (key: string) => GameConfig[key as keyof typeof GameConfig],
  });
  const record = () => ({
    tier: 1,
    locked_features: ['shop', 'faction'],
    feature_unlock_lvls: { shop: '2', faction: '6', bank: '1' },
    // An empty record comes as a list.
    has_seen_feature_unlocked: [],
  });

  view.postInit({ gated_features: record() as never });
  view.handleEvent('gated_features_updated', record());
  expect(bed.requests.map(({ options }) => options.data)).toEqual([
    { locked_states: '{"shop":0,"faction":0,"bank":0}' },
  ]);
  expect(view.isFeatureLocked('shop')).toEqual({ locked: true, lvl_req: 2 });
  expect(view.isFeatureLocked('bank')).toEqual({ locked: false, lvl_req: false });
  expect(view.getAllLockedBannerClassIds()).toEqual([
    'home_limiteds_banner',
    'daily_quests_banner',
    'crate-banner',
    'promo',
    'home_starter_banner',
    'home_faction_quest_banner',
  ]);

  view.handleEvent('user_authenticated', {});
  expect(view.isFeatureLocked('shop')).toEqual({ locked: false, lvl_req: false });
});
