import { BattleArena } from './arena/battle_arena';

export const warClasses = { BattleArena };
export const warViews = { battle_arena: 'BattleArena' } as const;
