import { expect, test } from 'vitest';
import type { Boss } from '../../../contract/bosses';
import type { Words } from '../../../plugins/qor_language';
import { type Board, ranking } from './ranking';

const fighter = (name: string, dam: number | string, heal: number, num_att: number) => ({
  u_id: name,
  name,
  dam,
  heal,
  num_att,
});
const boss = {
  l_board: [fighter('Ada', 90, 0, 2), fighter('Bo', '1000', 40, 2), fighter('Cy', 90, 40, 7)],
  l_board_imgs: { Bo: 'bo.png' },
} as unknown as Boss;

test.each<[Board, string]>([
  ['most_damage', '1 Bo 1000 hurt, 2 Ada 90 hurt, 3 Cy 90 hurt'],
  ['most_heals', '1 Bo 40 healed, 2 Cy 40 healed, 3 Ada 0 healed'],
  ['total_attacks', '1 Cy 7, 2 Ada 2, 3 Bo 2'],
])('by %s they stand like this: %s', (board, expected) => {
  const ranks = ranking(boss, board, { dmg_abbr: 'hurt', heal_abbr: 'healed' } as Words<'boss'>);
  expect(ranks.map(({ place, name, score }) => `${place} ${name} ${score}`).join(', ')).toBe(expected);
  expect(ranks.find(({ name }) => name === 'Bo')?.picture).toBe('bo.png');
});
