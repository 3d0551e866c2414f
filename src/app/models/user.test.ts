import { beforeEach, expect, test, vi } from 'vitest';
import type { MissionKind } from '../../contract/loot';
import type { Framework } from '../../framework/types';
import { adoptFramework } from '../../plugins/framework';
import { openCard } from '../../ui/cards';
import { GameConfig } from '../config/game_config';
import { User } from './user';

vi.mock('../../ui/news', () => ({ tellNews: (open: () => unknown) => open() }));

vi.mock('../../ui/cards', () => ({ openCard: vi.fn() }));
vi.mock('../../plugins/qor_language', () => ({
  QorLanguage: { extend: (_: string, card: object) => card },
}));
vi.mock('./ftue_router', () => ({
  FTUERouter: class {
    doRoute = vi.fn();
    destroy = vi.fn();
    isInFtue = () => false;
  },
}));

const notify = vi.fn();
const plugin = vi.fn((_module: string, _method: string, _args: unknown[]): unknown => false);
let user: User;

const reported = () =>
  plugin.mock.calls.filter(([module]) => module === 'QorFirebaseAnalytics').map(([, , [name]]) => name);

beforeEach(() => {
  vi.clearAllMocks();
  const settings: Record<string, unknown> = { ...GameConfig, env: 'prod' };
  const framework = {
    notify,
    plugin,
    log: () => {},
    config: (key: string) => settings[key] ?? false,
    currentTarget: () => 'ios',
    isNativeApp: () => true,
    getNetwork: () => 'anon',
    isFlagSet: () => false,
    getPersistentView: () => ({ joined: vi.fn() }),
  } as unknown as Framework;
  adoptFramework(framework);
  user = new User();
  user.init(framework);
});

test.each<[MissionKind[] | undefined, cards: number]>([
  [[3], 1],
  [[12], 0],
  [['3', '12'], 0],
  [undefined, 1],
])('a completed daily quest of the types %j opens %d cards', (types, cards) => {
  user.set({ daily_quest_complete: [{ name: 'Hold the gate', types }] });
  expect(openCard).toHaveBeenCalledTimes(cards);
});

test('an answer merged by two roads is news once', () => {
  const block = {
    daily_quest_complete: [
      { name: 'Hold the gate', rewards: [{ name: 'Crate', image: 'crate.png', quantity: 2 }] },
    ],
    loot_chest_count: 4,
    fq_prog_inc: 1,
  };
  user.set(block);
  user.set(block);
  expect(openCard).toHaveBeenCalledTimes(1);
  expect(vi.mocked(openCard).mock.calls[0]?.[1]).toMatchObject({
    quest_name: 'Hold the gate',
    reward_name: 'Crate',
    loot_chest_quantity: 4,
  });
  expect(notify.mock.calls.map(([event]) => event)).toEqual([
    'set_loot_chest_count',
    'daily_quest_complete',
    'faction_quest_increment',
  ]);
});

test('skill points are told while the record still holds the old ones', () => {
  user.set('skl', 3);
  notify.mockImplementation(() => expect(user.get('skl')).toBe(3));
  user.set(JSON.parse('{ "skl": "3" }'));
  expect(notify).not.toHaveBeenCalled();
  user.set(JSON.parse('{ "skl": "5" }'));
  expect(notify).toHaveBeenCalledExactlyOnceWith('skill_point_updated', 'app_user', 5);
  expect(user.get('skl')).toBe(5);
});

test('a badge that reads the same is no news, however its count is written', () => {
  const heard = vi.fn();
  user.on('change:notifications', heard);
  for (const count of [5, '5', 6]) user.set({ notifications: { feed_count: count } });
  expect(heard.mock.calls).toEqual([[{ feed_count: 5 }], [{ feed_count: 6 }]]);
});

test('a new level is reported once, however often the player was loaded', () => {
  user.set({ lvl: 25 });
  user.postInit();
  user.postInit();
  user.set({ lvl: 26, lvl_up: true });
  user.set({ lvl: 26, lvl_up: true });
  expect(reported()).toEqual(['level_up', 'level']);
  expect(plugin).toHaveBeenCalledWith('QorGame', 'submitLeaderboardScore', ['mv_tp_level_leaderboard', 26]);
  expect(plugin).toHaveBeenCalledWith('QorGame', 'unlockAchievement', ['mv_tp_level_25']);
});

test('signing out leaves nothing behind, and signing in again is no event of the game', () => {
  user.postInit();
  user.set({ name: 'Ash', lvl: 9, in_faction: true, ftue_key: 'quest_1', encoded_handshake: 'secret' });
  const router = user.ftue_router;
  plugin.mockClear();

  user.signOut();
  expect(router?.destroy).toHaveBeenCalled();
  expect(user.ftue_router).toBeNull();
  expect(Object.values(user.toJSON()).filter(Boolean)).toEqual([]);

  user.set({ name: 'Birch', in_faction: true });
  user.postInit();
  expect(reported()).toEqual([]);
});

test.each([
  [{ att: '9', def: 6 }, true],
  [{ att: 14 }, false],
  [{ att: 'none', def: 15 }, true],
])('an item of %j is worth arming: %s', (item, due) => {
  expect(user.shouldDisplayArmingModal(item)).toBe(due);
});
