import type { WarMode } from '../base/mode';

/** Texts that continue each other. */
const copies = (name: string, first: number, last: number): string[] =>
  Array.from({ length: last - first + 1 }, (_, index) => `${name}_copy_${first + index}`);

export const guide: WarMode['guide'] = {
  info: [{ name: 'about', parts: copies('info', 1, 3) }],
  help: [
    { name: 'score', parts: copies('score', 1, 2) },
    { name: 'phases', parts: copies('phases', 1, 3) },
    { name: 'returning', parts: copies('returning', 1, 2) },
    { name: 'ranking', parts: ['ranking_copy'] },
    { name: 'rewards', parts: ['rewards_copy'] },
    { name: 'joining', parts: copies('join', 1, 2) },
    { name: 'nicknames', parts: ['nicknames_copy'] },
    {
      name: 'perks',
      parts: [
        ...copies('perks', 1, 2),
        { heading: 'health_perk' },
        ...copies('perks', 3, 3),
        { heading: 'attack_perk' },
        ...copies('perks', 4, 6),
        { heading: 'defense_perk' },
        ...copies('perks', 7, 8),
      ],
    },
    { name: 'battle_xp', parts: copies('battle_xp', 1, 2) },
    { name: 'attacking', parts: copies('attacking', 1, 4) },
    { name: 'defensive', parts: copies('defensive', 1, 3) },
    { name: 'health', parts: copies('health', 1, 6) },
  ],
};
