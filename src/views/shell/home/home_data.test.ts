import { expect, test } from 'vitest';
import type { Home } from '../../../contract/shell';
import strings from './home.strings.json' with { type: 'json' };
import { type HomeData, homeData } from './home_data';

const show = (answer: object, has_battle_royale = true): HomeData =>
  homeData(answer as Home, { texts: strings.home, offers_app: false, has_battle_royale });

const cases: [what: string, answer: object, shown: object][] = [
  ['an empty answer', {}, { stats: undefined, has_pending_calendars: false, has_lottery: false }],
  [
    'long figures',
    { stats: { income: 5940, upkeep: '12345' } },
    { stats: { income: '5,940', upkeep: '12.3k' } },
  ],
  ['many rivals', { stats: { rival_count: '150' } }, { stats: { rival_count: '99+' } }],
  ['no rivals', { stats: { rival_count: '0' } }, { stats: { rival_count: 0 } }],
  [
    'a full top squad and one place left in the other',
    { stats: { hired_generals: '12', max_hired: 12, friend_generals: 11, max_friend: 12 } },
    { stats: { hired: { full: true }, recruited: { full: false } } },
  ],
  [
    'what the player owns, in the order of the row',
    { stats: { inv_armour: 3, inv_weapons: 0 } },
    {
      inventory: [
        { value: 0, label: 'Weapons' },
        { value: 3, label: 'Gear' },
      ],
    },
  ],
  [
    'only what is known',
    {
      stats: { income: 0, hired_generals: 3 },
      location: { loc_name: 'Docks' },
      blitz: { is_active: 1 },
      lottery: {},
    },
    {
      stats: { income: '0', upkeep: undefined, hired: false },
      location: { loc_name: 'Docks', progress: false },
      blitz_active: true,
      next_draw: undefined,
    },
  ],
  ['bosses that wait', { bosses_badge: '2' }, { has_avail_bosses: true, bosses_count: '2' }],
  ['no bosses', { bosses_badge: '0' }, { has_avail_bosses: false }],
  ['a count that is no text', { bosses_badge: 2 }, { has_avail_bosses: false }],
  [
    'calendars without a key: the last one counts',
    { calendar: { a: { time_left: 9, next_shot: '100' }, b: { time_left: '9', next_shot: 3600 } } },
    { has_pending_calendars: true, has_calendar_shots: false, key_timer_value: 3600, next_shot: '1:00:00' },
  ],
  [
    'a calendar with a key',
    { calendar: { a: { time_left: 9, next_shot: 100 }, b: { time_left: 9, has_shots: true } } },
    { has_calendar_shots: true },
  ],
  [
    'calendars that are over',
    { calendar: { a: { time_left: null, has_shots: true } } },
    { has_pending_calendars: false, has_calendar_shots: false },
  ],
  [
    'a lottery that draws',
    { lottery: { current_jackpot: 500, estimated_next_draw_in: 0 } },
    { has_lottery: true, next_draw: 'In Progress...' },
  ],
  [
    'an arena that is locked',
    { battle_arena: { locked: true, min_lvl: 30, ts: '60' } },
    { battle_arena_locked: true, battle_arena_min_lvl: 30 },
  ],
];

test.each(cases)('home shows %s', (_what, answer, shown) => {
  expect(show(answer)).toMatchObject(shown);
});

test('the battle royale needs a client that knows it', () => {
  const answer = { stats: {}, battle_royale_enabled: true };
  expect(show(answer).battle_royale_enabled).toBe(true);
  expect(show(answer, false).battle_royale_enabled).toBe(false);
});
