import { expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import type { Words } from '../../../plugins/qor_language';
import { feedRow } from './feed_rows';
import { healthLeft, outcomeOf } from './fight_page';
import { lobbyPage, warDate } from './lobby_page';

const war = { start_ts: 0, end_ts: 0, is_active: false, is_enrolled: false, count: 9 };
const flags = { collect_pending: false, has_last_war: false };

test.each([
  [{ is_active: false, is_enrolled: false }, undefined, true],
  [{ is_active: false, is_enrolled: true }, undefined, false],
  // Only a plain no counts, unless the server decides by itself.
  [{ is_active: 0, is_enrolled: false }, undefined, false],
  [{ is_active: true, is_enrolled: true }, true, true],
  [{ is_active: false, is_enrolled: false }, false, false],
])('with %j and can_join %s, joining is offered: %s', (told, can_join, offered) => {
  const current_data = { ...war, ...(told as typeof war) };
  const lobby = { current_data, flags, ...(can_join !== undefined && { can_join }) };
  expect(lobbyPage(lobby).can_join).toBe(offered);
});

test.each([
  [{}, { is_known: false, can_join: false, collect: false, last: false }],
  [{ flags: { collect_pending: true, has_last_war: false }, collect_data: [] as [] }, { collect: {} }],
])('a lobby that tells only %j', (lobby, page) => {
  expect(lobbyPage(lobby)).toMatchObject(page);
});

test('moments are told in the time of the device', () => {
  const noon = new Date(2026, 11, 5, 14).getTime() / 1000;
  expect(lobbyPage({ current_data: { ...war, start_ts: String(noon) }, flags }).start).toEqual({
    moment: 'Sat Dec 05 2026 14:00:00',
    zone: expect.stringMatching(/^\(.+\)$/),
  });
  expect([warDate(noon), warDate(undefined)]).toEqual(['December 05 2026', '']);
});

test.each([
  [{ winner: true, kill_opp: true }, ['death_blow', 'battle_win']],
  [{ winner: 1 }, ['you_win', 'battle_win']],
  [{ winner: 'false', kill_opp: true }, ['you_lose', 'battle_loss']],
])('a fight with %j looks and sounds like %s', (data, expected) => {
  const { picture, sound } = outcomeOf(data);
  expect([picture, sound]).toEqual(expected);
});

test('health is told in whole percents', () => {
  const view = { our_hp: '45', our_max_hp: 200, their_hp: 0, their_max_hp: 0 };
  expect(healthLeft(view)).toEqual({ ours: 23, theirs: 0 });
  expect(healthLeft({ our_hp: 5, our_max_hp: 5 })).toEqual({ ours: 100, theirs: undefined });
});

test('the feed tells who began', () => {
  testBed();
  vi.setSystemTime(600_000);
  const texts = { faction_feed_msg_4: 'Killed by', outgoing: 'Out', incoming: 'In' } as Words<'wars'>;
  const attacker = { attacker_eu_id: 'x', attacker_img: '', attacker_alias: '', is_saved: false };
  const message = { feed_ts: 300, result_id: '4', did_initiate: 0, ...attacker };
  expect(feedRow(message, texts)).toMatchObject({ ts: '5m', msg: 'Killed by', r_msg: 'In', look: 'lost' });
  expect(feedRow({ ...message, did_initiate: '1' }, texts)).toMatchObject({ r_msg: 'Out', look: 'gained' });
  vi.useRealTimers();
});
