import { framework } from '../plugins/framework';
import { findView } from '../ui/registered';
import type { FactionRouter } from './faction_router';
import { loadedPlayer } from './loaded_player';

export const newFactionRouter = (): FactionRouter => framework.newObject('FactionRouter') as FactionRouter;

/** The player's own faction, on its quests. What leads there may stand longer than they belong to one. */
export function openFactionQuests(): void {
  const player = loadedPlayer();
  if (!player) return;
  if (player.get('in_faction'))
    findView('faction_view').renderFactionExternal(player.get('faction_id'), false, false, true);
  else newFactionRouter().renderFactionList();
}
