import { expect, test } from 'vitest';
import type { Boss } from '../../../contract/bosses';
import type { Words } from '../../../plugins/qor_language';
import { bossRow, heldBack } from './boss_row';

const texts = {
  battle: 'Battle',
  start: 'Start',
  locked: 'Locked',
  expired_short: 'Expired',
  raid_pass: 'Raid Pass',
  raid_pass_free: 'Free Raid Pass',
  use_raid_pass: 'Use Raid Pass',
} as Words<'boss'>;
const rowOf = (boss: object, pass?: object) =>
  bossRow({ type: 'coop', is_owner: true, ...boss } as Boss, texts, pass);
const lock = { title: 'Level Restriction', category: 'level' };

test.each([
  [{}, 'Locked', 'no-click'],
  [{ locked: [lock] }, 'Locked', 'bb_view_requirements'],
  [{ locked: ['Boss Locked'] }, 'Locked', 'no-click'],
  [{ locked: 1, action: 'start' }, 'Start', 'bb_start_boss'],
  [{ action: 'disabled', is_owner: false }, 'Expired', 'no-click'],
  [{ action: 'attack', is_owner: false }, 'Battle', 'bb_view_boss'],
  [{ action: 'attack', theme_lang: { attack_string: 'Bite' } }, 'Bite', 'bb_view_boss'],
  [{ type: 'world', action: 'world', locked: [lock] }, 'Locked', 'no-click'],
  [{ type: 'raid', action: 'disabled' }, 'Locked', 'bb_view_requirements'],
])('the button of %j reads "%s"', (boss, text, tap) => {
  expect(rowOf(boss).button).toMatchObject({ text, tap });
});

test.each([
  [{ can_use_pass: true }, 'Use Raid Pass'],
  [{ can_buy_pass: true, raid_pass_cost: 20 }, 'Raid Pass'],
  [{ can_buy_pass: true, raid_pass_cost: '0' }, 'Free Raid Pass'],
  [{ raid_pass_cost: 0 }, 'Raid Pass'],
])('the pass %j is offered as "%s"', (pass, label) => {
  expect(rowOf({ type: 'raid', action: 'start' }, pass).pass).toMatchObject({ label });
  expect(rowOf({ type: 'raid', action: 'attack', raid_object: {} }, pass).pass).toBeFalsy();
});

test('who may not fight bosses yet hears of the level beside what else is missing', () => {
  const boss = { type: 'coop', is_owner: true, action: 'start', locked: [lock] } as unknown as Boss;
  const { requirements } = bossRow(heldBack(heldBack(boss, false), 10), texts);
  expect(requirements).toMatchObject({ count: 2 });
});

test.each<[object, object | false]>([
  [{ type: 'coop' }, { def: '4', kills: { rate: 2 } }],
  [
    { type: 'raid', raid_object: {} },
    { def: undefined, kills: false },
  ],
  [{ locked: ['Boss Locked'] }, false],
])('whoever fights %j sees how strong it is: %j', (boss, strength) => {
  const row = rowOf({ action: 'attack', att: 5, def: 4, rate: 2, rate_limit: 3, ts: 'an hour', ...boss });
  expect(row).toMatchObject({ words: 'an hour', strength: strength && { att: 5, ...strength } });
});

test('a beaten raid names its owner and its party, and a boss that sleeps says how long it can be fought', () => {
  const raid = { type: 'raid', is_owner: false, raid_object: { owner_alias: 'Wren', num_helpers: 3 } };
  const timer = { time: 3600 };
  expect(rowOf({ ...raid, action: 'locked', timer })).toMatchObject({
    ally: 'Wren',
    party: { helpers: 3 },
    seconds: false,
    lasts: false,
  });
  expect(rowOf({ action: 'start', timer })).toMatchObject({ seconds: false, lasts: '1:00:00' });
});
