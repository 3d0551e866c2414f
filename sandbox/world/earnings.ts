import { happen, waitingFor } from './happenings';
import type { Player } from './player';
import { topSquad } from './squad';
import type { World } from './world';

const SHARE = 0.1;

/** Whoever has the earner in their top squad gets a share on top. */
export function shareEarnings(world: World, earner: Player, cash: number): void {
  const share = Math.floor(cash * SHARE);
  if (share <= 0) return;
  for (const friend of earner.allies.filter((ally) => topSquad(ally).includes(earner))) {
    const waiting = waitingFor(world, friend, 'earnings').find(({ by }) => by === earner);
    if (waiting) waiting.cash += share;
    else happen(world, 'earnings', earner, friend, { cash: share });
  }
}
