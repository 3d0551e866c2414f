import type { Faction } from './factions';
import type { Player } from './player';
import { experienceFor } from './player';
import { DAY } from './time';
import type { World } from './world';

const LASTS = 30 * DAY;
const FIRST_ENDS_IN = 5 * DAY;
const SHORTLY = 30;
/** What a faction can reach in a season. */
const MOST_POINTS = 60_000;

interface Share {
  season_percent: number;
  /** 0 for those who have none. */
  rank: number;
  /** In experience. */
  reward: number;
}

export interface SeasonReward {
  gp: Share;
  war: Share;
}

/** Factions collect points for a season, and are ranked when it is over. */
export class Seasons {
  private end: number;

  constructor(private readonly world: World) {
    this.end = world.now() + FIRST_ENDS_IN;
  }

  /** Time passes until shortly before the season is over. */
  nearEnd(): void {
    this.world.skip(Math.max(0, this.end - this.world.now() - SHORTLY));
  }

  /** Ends the season when its time has come: everybody in a faction can collect their share. */
  settle(): void {
    if (this.world.now() < this.end) return;
    while (this.end <= this.world.now()) this.end += LASTS;
    const { factions } = this.world;
    for (const faction of factions) {
      for (const member of faction.members) member.seasonReward = this.rewardOf(member, faction);
    }
    for (const faction of factions) {
      faction.lastSeasonPoints = faction.seasonPoints;
      faction.earlierPoints += faction.seasonPoints;
      // What a first day brings.
      faction.seasonPoints = Math.floor(faction.seasonPoints / 40);
    }
  }

  rewardOf({ level }: Player, faction: Faction): SeasonReward {
    const { factions, wars } = this.world;
    const share = (season_percent: number, rank: number): Share => {
      const part = rank === 0 ? 0 : rank <= 10 ? 0.1 : 0.05;
      return {
        season_percent,
        rank,
        reward: Math.round((experienceFor(level) * season_percent * part) / 100),
      };
    };
    const better = factions.filter(({ seasonPoints }) => seasonPoints > faction.seasonPoints);
    const fought = [wars.last, wars.current].filter(
      (war) => war.sides.has(faction) && war.start <= war.now(),
    );
    const side = wars.last.sides.get(faction);
    return {
      gp: share(Math.min(100, Math.floor((100 * faction.seasonPoints) / MOST_POINTS)), 1 + better.length),
      war: share(50 * fought.length, side ? wars.last.rank(side) : 0),
    };
  }
}
