import { expect, test } from 'vitest';
import type { UserFields } from '../../../app/models/user_fields';
import type { Goals } from '../../../contract/shell';
import { type Goal, goalRows, waiting } from './goal_rows';
import strings from './goals.strings.json' with { type: 'json' };

const maxima = { boss_max: 5000, help_max: 1000, quest_max: 5000, battle_max: 5000 };
const everything: Goals = {
  rewards: { has_collected_today: false, days_current: 4, lottery_free_ticket: false },
  season: true,
  daily_quest: '3',
  loot_chest: 2,
};

function draw(answer: object, player: Partial<UserFields> = {}, setting: object = {}): Map<string, Goal> {
  const rows = goalRows(answer as Goals, player, {
    texts: strings.goals,
    maxima,
    has_loot: true,
    ...setting,
  });
  return new Map(rows.map((goal) => [goal.id, goal]));
}

test('goals stand in their order', () => {
  expect([...draw(everything, { fq_title: 'Hold the Causeway' }).keys()]).toEqual([
    'goals_faction_quest',
    'daily_reward_goal',
    'goals_faction_season',
    'gp_goal',
    'goals_daily_quest',
    'goals_loot_chest',
    'goals_achievements',
  ]);
  expect([...draw({ ...everything, season: 0, daily_quest: '0', loot_chest: 'none' }).keys()]).toEqual([
    'daily_reward_goal',
    'gp_goal',
    'goals_achievements',
  ]);
  expect(draw(everything, {}, { has_loot: false }).has('goals_loot_chest')).toBe(false);
});

test('a no written out is none of what the icon counts', () => {
  const rewards = { has_collected_today: '0', days_current: 4, lottery_free_ticket: '0' };
  expect(waiting({ rewards, season: 'false' })).toEqual({ reward: true, ticket: false, season: false });
});

const points = { gp_boss: 5000, gp_battle: 5000, gp_quest: 5000, gp_help: 1000 };

test.each<[what: string, id: string, answer: object, player: Partial<UserFields>, shown: object]>([
  ['a reward to collect', 'daily_reward_goal', everything, {}, { badge: 1, complete: false }],
  [
    'a collected reward',
    'daily_reward_goal',
    { rewards: { has_collected_today: true } },
    {},
    { badge: undefined, complete: true, note: 'Unlock next in:' },
  ],
  [
    'all points of the day',
    'gp_goal',
    everything,
    points,
    { complete: true, timer: false, badge: undefined },
  ],
  [
    'all points but a few, which round to 100%',
    'gp_goal',
    everything,
    { ...points, gp_help: 950 },
    { complete: false, badge: '!', bar: { percent: 100 } },
  ],
  ['achievements without a maximum', 'goals_achievements', everything, { ach: 3 }, { bar: { percent: 0 } }],
])('a goal shows %s', (_what, id, answer, player, shown) => {
  expect(draw(answer, player).get(id)).toMatchObject(shown);
});
