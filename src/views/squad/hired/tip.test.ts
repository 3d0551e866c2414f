/*
 * Checks which kinds of gear a game lists and which note each gets.
 */
import { expect, test } from 'vitest';
import type { Words } from '../../../plugins/qor_language';
import { tipPage } from './tip';

const texts = {
  unused: 'Unused',
  weapons: 'Weapons',
  soldiers: 'Soldiers',
  vehicles: 'Vehicles',
} as Words<'invite'>;
const answer = {
  stats: { weapon_count: 4, max_weapons: 9, unused_weapons: 2, soldier_count: 0, max_soldiers: 3 },
  has_unused_weapons: true,
  soldiers_needed: true,
  soldiers_needed_txt: 'Need 3 Soldiers',
};

// For `ostrel`, armor and vehicles drop out because the answer has no count of them, and the
// soldiers' note because soldiers are not carried there.
test.each([
  ['morvaine', false, []],
  ['brannik', true, ['2 Unused Weapons!', 'Need 3 Soldiers']],
  ['ostrel', true, ['2 Unused Weapons!']],
])('what the squad carries in %s', (game, other_game, notes) => {
  const page = tipPage(answer, game, texts);
  expect([page.other_game, page.kinds.map(({ note }) => note)]).toEqual([other_game, notes]);
});
