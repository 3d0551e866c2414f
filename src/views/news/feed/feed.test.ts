// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import type { Words } from '../../../plugins/qor_language';
import { QorLanguage } from '../../../plugins/qor_language';
import { favourFor, readFavour } from './favours';
import { entriesOf, type FeedEntry, feedRow } from './feed';

beforeEach(() => {
  const bed = testBed();
  Object.assign(bed.settings, { 'boosts.energy_type': 1, 'boosts.stamina_type': 2 });
  vi.spyOn(QorLanguage, 'fetch').mockImplementation((token) => token);
});

test.each<[Partial<FeedEntry>, string | undefined]>([
  [{ type: 'boost', u_id: 12 }, 'use_boost/attack/12'],
  [{ type: 'request-boost', u_id: 12, act: { key: 'stamina' } }, 'send_boosts/2'],
  [{ type: 'request-boost', u_id: 12, act: {} }, 'send_boosts/1'],
  [{ type: 'gift-send', id: 'gift_4_12' }, 'send_single_gift/4/12'],
  [{ type: 'quest-help', id: 'quest_12_301' }, 'do_quest_help/12/301/1'],
  [{ type: 'minigame-help', id: 'game_3_12_99' }, 'do_minigame_help/3/12/99'],
  [{ type: 'attack-help', id: 'attack_12' }, undefined],
  [{}, undefined],
])('one tap on %j asks for %s', (entry, request) => {
  expect(favourFor(entry)?.path).toBe(request);
});

const energy: FeedEntry = { type: 'request-boost', act: { key: 'energy' } };

test.each<[unknown, FeedEntry | undefined, boolean, string]>([
  [{ response: { txn: true, msg: 'Helped' } }, undefined, true, 'Helped'],
  [{ response: { txn: false, msg: 'Too late' } }, undefined, false, 'Too late'],
  [{ result: false, value: 'Others were quicker' }, { type: 'boost' }, false, 'Others were quicker'],
  [{}, { type: 'boost' }, true, ''],
  [{ txn: 'false', msg: 'Gone' }, undefined, false, 'Gone'],
  [{ txn: true, sent: { 12: 'Ada got it' } }, energy, true, 'social.energy_sent'],
  [{ txn: false, sent: { 12: 'No', 13: 'Not now' } }, energy, false, 'Not now'],
  [{ txn: false }, energy, false, ''],
  ['<html>', undefined, false, ''],
])('the answer %j to a favour', (answer, entry, success, message) => {
  expect(readFavour(answer as object, entry)).toMatchObject({ success, message });
});

test('an entry that was used, or never had an action, answers no tap', () => {
  const open = (entry: FeedEntry) => feedRow(entry, 0, { help: 'Help' } as Words<'social'>).open;
  expect([
    open({ type: 'quest-help', act: {} }),
    open({ type: 'quest-help', act: { disabled: '0' } }),
    open({ type: 'quest-help', act: { disabled: true } }),
    open({ type: 'quest-help' }),
    open({ us_link: true }),
  ]).toEqual([true, true, false, false, true]);
});

test("the server's word that a list is empty is no entry", () => {
  const nothing = { msg: 'Your Feed is currently empty.' };
  expect([entriesOf({ social: [nothing] }), entriesOf({}), entriesOf({ social: [{ msg: 'Hi' }] })]).toEqual([
    [],
    [],
    [{ msg: 'Hi' }],
  ]);
});
