import { BattleArena } from './battle_arena';
import { arena_join } from './join/join';
import { arena_profile } from './profile/profile';
import { ArenaStancePanelView } from './stance/arena_stance_panel_view';

export const arenaClasses = { ArenaStancePanelView, BattleArena };
export const arenaViews = {
  arena_stance_panel_view: 'ArenaStancePanelView',
  battle_arena: 'BattleArena',
} as const;
export const arenaCards = { arena_join, arena_profile };
