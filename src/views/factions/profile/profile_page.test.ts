import { expect, test } from 'vitest';
import type { FactionProfile, FactionQuest } from '../../../contract/factions';
import { questPage, rewardsOf } from '../quests/quest_page';
import { membershipOf, secondsOfWar, type War, warPage } from './profile_page';

test.each<[Partial<FactionProfile>, string]>([
  [{ is_in_faction: '1', recruiting: 1 }, 'settings'],
  [{ is_in_faction: '0', recruiting: '1', can_request_join: 1, auto_invite: '0' }, 'join'],
  [{ recruiting: 1, can_request_join: true, auto_invite: true }, 'join_auto'],
  [{ recruiting: 1, can_request_join: false }, 'cancel'],
  [{ recruiting: 0, can_request_join: true }, 'closed'],
  [{}, 'closed'],
])('a faction with %j offers: %s', (answer, membership) => {
  expect(membershipOf(answer as FactionProfile)).toBe(membership);
});

const ways = ['may_enter', 'may_view', 'may_join', 'is_in', 'may_go'] as const;

test.each([
  [{ enrolled: true, is_active: true }, true, 'may_enter'],
  [{ enrolled: true, is_active: false }, true, 'may_view is_in'],
  [{ enrolled: false, is_active: false }, true, 'may_view may_join'],
  [{ enrolled: false, is_active: true }, true, 'may_go'],
  [{ enrolled: true, is_active: true }, false, 'may_go'],
  [undefined, true, 'may_view may_join'],
])('in the war %j, a member (%s) finds: %s', (war, member, found) => {
  const page = warPage(war, member);
  expect(ways.filter((way) => page[way]).join(' ')).toBe(found);
});

test.each<[War, number]>([
  [{ is_active: true, end_ts: '160', start_ts: 10 }, 60],
  [{ is_active: true, end_ts: 90 }, 0],
  [{ is_active: false, start_ts: 130 }, 30],
  [{ is_active: false }, 0],
  [undefined, 0],
])('of the war %j, %i seconds are counted down', (war, seconds) => {
  expect(secondsOfWar(war, 100)).toBe(seconds);
});

const quest = { num: 1, title: 'Hold', desc: 'Hold on', progress: 5, goal: 10, percent: 50 } as FactionQuest;

test('a quest may be closed before its goal, and the tab tells while some are open', () => {
  const event_info = { event_active: true, complete_quests: '1', total_quests: 2 };
  const page = questPage({ event_info, quests: [{ ...quest, id: 1, state: 'complete' }] });
  expect(page).toMatchObject({ unfinished: true, has_time: false, list: [{ force_complete: true }] });
  expect(questPage({})).toMatchObject({ list: [], has_time: false });
  expect(questPage({ quests: [], event_info: { ...event_info, total_quests: 1 } }).unfinished).toBe(false);
});

test('rewards are shown unless the server says that there are none', () => {
  const quests = [
    { ...quest, id: 1 },
    { ...quest, id: '2', rewards: [] },
  ];
  expect(rewardsOf(quests, '1')).toEqual({ rewards: [], desc: 'Hold on' });
  expect(rewardsOf(quests, '2')).toBeUndefined();
  expect(rewardsOf(quests, '3')).toBeUndefined();
});
