import { incomeOf } from '../world/goods';
import { experienceFor, type Player } from '../world/player';

/** What a place in a war brings, as the modes' lists of rewards tell it. */
export interface Bracket {
  /** The last place that gets it. */
  rank: number;
  /** Credits. */
  fp?: number;
  /** In hours of income. */
  cash?: number;
  /** In percent of what leads to the next level. */
  xp: number;
}

/** By the level they joined with, so that a new one changes nothing of what they were told. */
export function prizeOf(
  { player, level }: { player: Player; level: number },
  brackets: Bracket[],
  place: number,
) {
  const { fp = 0, cash = 0, xp = 0 } = brackets.find(({ rank }) => place <= rank) ?? {};
  return {
    offer: fp,
    cash: cash * incomeOf(player),
    xp: Math.floor((xp * experienceFor(level)) / 100),
  };
}

export function hand(player: Player, { offer, cash, xp }: ReturnType<typeof prizeOf>): void {
  if (offer) player.earnCredits(offer);
  player.cash += cash;
  player.learn(xp);
}

/** What they have to spend, as the top of a mode shows it. */
export const meansOf = ({ stamina, credits }: Player) => ({
  stamina: stamina.value,
  st_curr: stamina.wait,
  offer_points: credits,
});
