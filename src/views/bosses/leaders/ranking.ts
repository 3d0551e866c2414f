import type { Boss, Fighter } from '../../../contract/bosses';
import { listOf } from '../../../plugins/given';
import type { Words } from '../../../plugins/qor_language';

/** What fighters are ranked by, and the text that follows their figures. */
export const BOARDS = {
  most_damage: { by: 'dam', unit: 'dmg_abbr' },
  most_heals: { by: 'heal', unit: 'heal_abbr' },
  total_attacks: { by: 'num_att', unit: '' },
} as const;
export type Board = keyof typeof BOARDS;

export interface Rank extends Fighter {
  place: number;
  picture?: string;
  score: string;
}

/** Those with equal figures stay in the order of the record. */
export function ranking({ l_board, l_board_imgs = {} }: Boss, board: Board, texts: Words<'boss'>): Rank[] {
  const { by, unit } = BOARDS[board];
  const score = (fighter: Fighter): number => Number(fighter[by]) || 0;
  return [...listOf(l_board)]
    .sort((one, other) => score(other) - score(one))
    .map((fighter, index) => ({
      ...fighter,
      place: index + 1,
      picture: l_board_imgs[fighter.u_id],
      score: `${fighter[by] ?? 0} ${unit && texts[unit]}`.trim(),
    }));
}
