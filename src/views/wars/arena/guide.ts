import type { WarMode } from '../base/mode';
import type { BattleArena } from './battle_arena';
import type { ArenaText } from './mode';

export const guide: WarMode<BattleArena, ArenaText>['guide'] = {
  info: [{ name: 'about', parts: ['info_copy_1', 'info_copy_2', 'info_copy_3'] }],
  help: [
    { name: 'score', parts: ['score_copy_1', 'score_copy_2'] },
    { name: 'phases', parts: ['phases_copy_1', 'phases_copy_2', 'phases_copy_3'] },
    { name: 'returning', parts: ['returning_copy_1', 'returning_copy_2'] },
    { name: 'ranking', parts: ['ranking_copy'] },
    { name: 'rewards', parts: ['rewards_copy'] },
    { name: 'joining', parts: ['join_copy_1', 'join_copy_2'] },
    { name: 'nicknames', parts: ['nicknames_copy'] },
    {
      name: 'perks',
      parts: [
        'perks_copy_1',
        'perks_copy_2',
        { heading: 'health_perk' },
        'perks_copy_3',
        { heading: 'attack_perk' },
        'perks_copy_4',
        'perks_copy_5',
        'perks_copy_6',
        { heading: 'defense_perk' },
        'perks_copy_7',
        'perks_copy_8',
      ],
    },
    { name: 'battle_xp', parts: ['battle_xp_copy_1', 'battle_xp_copy_2'] },
    {
      name: 'attacking',
      parts: ['attacking_copy_1', 'attacking_copy_2', 'attacking_copy_3', 'attacking_copy_4'],
    },
    { name: 'defensive', parts: ['defensive_copy_1', 'defensive_copy_2', 'defensive_copy_3'] },
    {
      name: 'health',
      parts: [
        'health_copy_1',
        'health_copy_2',
        'health_copy_3',
        'health_copy_4',
        'health_copy_5',
        'health_copy_6',
      ],
    },
  ],
};
