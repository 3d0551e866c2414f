import { framework } from '../plugins/framework';
import { findView, registered } from '../ui/registered';
import { loadedPlayer } from './loaded_player';

/** Decides which faction screen a player lands on. */
export interface FactionRouter {
  init(booted: object): void;
  /** Takes the faction block of a home answer, and brings the home screen's button in line with it. */
  setData(summary: object): void;
  route(): void;
  renderFactionList(data?: object): void;
}

export function newFactionRouter(): FactionRouter | false {
  if (!registered('FactionRouter')) return false;
  const router = framework.newObject('FactionRouter' as never) as unknown as FactionRouter;
  router.init(framework);
  return router;
}

/** The player's own faction, on its quests. */
export function openFactionQuests(): void {
  const player = loadedPlayer();
  const factions = player && player.get('in_faction') && findView('faction_view');
  if (factions) factions.renderFactionExternal(player.get('faction_id'), false, false, true);
}
