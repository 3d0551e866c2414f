import { happen, waitingFor } from './happenings';
import type { Player } from './player';
import type { World } from './world';

const SHARE = 0.1;
export const TOP_SLOTS = 6;

/** Those who fight at somebody's side first of all. */
export const topSquad = ({ allies }: Player): Player[] => allies.slice(0, TOP_SLOTS);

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
