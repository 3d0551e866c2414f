import { expect, test, vi } from 'vitest';
import { QorLanguage } from '../../../plugins/qor_language';
import { participation, rewardParts } from './boss_rewards';

vi.spyOn(QorLanguage, 'fetch').mockImplementation((token) => token);

const item = (name: string) => ({ name, path: `https://cdn.test/${name}.png`, attack: 1, defense: 2 });

test('each part that the answer names is told with its own items, in the order of the page', () => {
  const parts = rewardParts({
    txn: true,
    is_raid: true,
    random_drop_txt: 'Superior',
    random_drop_desc: 'for bosses only',
    random_drop_invt: [item('Saw')],
    random_drop_txt_common: 'Common',
    random_drop_invt_common: [item('Nail')],
    random_drop_fp: { value: 3 },
    min_dmg_kill_rwrd_txt: 'Hard workers',
    min_dmg_kill_invt: [item('Bat'), { path: 'https://cdn.test/fist.png', attack: 1 }],
    min_lvl_kill_rwrd_txt: 'Veterans',
    min_lvl_invt: [
      { valid: false, item: item('Gun') },
      { valid: true, item: item('Bow') },
    ],
    challenge_rwd_txt: 'Feats',
    achv_list: [{ title: 'First blood', fp: 2, xp: 10 }],
    helper_kill_rwrd_invt: [item('untitled')],
  });
  const told = parts.map(({ title, desc, rewards, feats }) => [
    title,
    desc,
    rewards.map(({ name, rarity }) => [name, rarity].filter(Boolean).join(' ')),
    feats.flatMap(({ sums }) => sums),
  ]);
  expect(told).toEqual([
    ['Hard workers', undefined, ['Bat', ''], []],
    ['Veterans', undefined, ['Bow'], []],
    ['Superior', undefined, ['Saw epic'], []],
    ['Common', undefined, ['Nail common', 'global.credit_long'], []],
    ['Feats', undefined, [], ['2 global.credit(s)', '10 XP']],
  ]);
});

test.each([
  [99.96, 100, false],
  ['100', 100, true],
  [33.333, 33.3, false],
  [undefined, 0, false],
])('a participation of %s reads %s, full: %s', (progress, percent, full) => {
  expect(participation({ reward_chance: 1, min_actions_percent_progress: progress })).toEqual({
    percent,
    full,
  });
});
