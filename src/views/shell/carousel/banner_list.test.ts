import { expect, test } from 'vitest';
import type { Carousel } from '../../../contract/shell';
import { arrange, type Banner, eventBanners } from './banner_list';

const build = { has_battle_royale: true, sells_packs: true };
const ids = (banners: Banner[]) => banners.map(({ class_id }) => class_id);

const everything: Carousel = {
  faction_quest: true,
  raid: { raid_id: 3, time: '60' },
  blitz: { is_active: true, time: 30 },
  starter: { txn: true, type: 'booster' },
  promo: [{ class_id: 'spring_sale', order: 10 }],
  battle_arena: { locked: false },
  battle_royale: { time: 5 },
};

test('banners stand in their order, the game’s own before events of the same', () => {
  const own = [{ class_id: 'home_limiteds_banner', level_low: 1, level_high: 0, order: 10 }];
  const banners = arrange(own, eventBanners(everything, build), { level: 1, missions: true, without: [] });
  expect(ids(banners)).toEqual([
    'home_bounty_blitz_banner',
    'home_booster_banner',
    'home_faction_quest_banner',
    'home_raid_banner_3',
    'home_battle_royale_banner',
    'home_limiteds_banner',
    'spring_sale',
    'daily_quests_banner',
    'home_arena_banner',
  ]);
});

test('nothing going on makes no banner', () => {
  const quiet: Carousel = {
    faction_quest: false,
    blitz: { is_active: false, time: 900 },
    starter: { txn: false },
    promo: false,
    battle_arena: { locked: true },
    battle_royale: { time: 0 },
  };
  expect(eventBanners(quiet, build)).toEqual([]);
  const unfit = eventBanners(everything, { has_battle_royale: false, sells_packs: false });
  expect(ids(unfit)).not.toContain('home_booster_banner');
  expect(ids(unfit)).not.toContain('home_battle_royale_banner');
});

test('a banner counts down to the end of its event, unless the server hides that', () => {
  const ends = ({ timer, ends_at }: Banner) => timer && [timer, ends_at];
  expect(eventBanners(everything, build, 1000).map(ends).filter(Boolean)).toEqual([
    ['raid', 61_000],
    ['bounty_blitz', 31_000],
    ['battle_royale', 6000],
  ]);
  expect(eventBanners({ battle_royale: { time: 5, show_timer: false } }, build)[0]).not.toHaveProperty(
    'timer',
  );
});

test.each([
  [5, 10, 5, false],
  [5, 10, 6, true],
  [5, 10, 9, true],
  [5, 10, 10, false],
  [5, 0, 1, true],
])('a window of levels from %i to %i: level %i sees it: %s', (level_low, level_high, level, seen) => {
  const own = [{ class_id: 'x', level_low, level_high }];
  expect(arrange(own, [], { level, missions: false, without: [] })).toHaveLength(seen ? 1 : 0);
});

test('a single locked feature takes its banner away', () => {
  const events = eventBanners({ battle_arena: {} }, build);
  expect(arrange([], events, { level: 1, missions: false, without: ['home_arena_banner'] })).toEqual([]);
});
