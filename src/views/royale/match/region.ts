import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import type { Match } from './match';
import type { Player } from './player';

/** A part of the screen: drawn when one of the values that it shows isn't what it was. */
export interface Region {
  shows(match: Match, now: number): unknown[];
  draw(match: Match, now: number, before: Match | undefined): void;
}

/** One that has nothing to show before the server has told of the player. */
export const own = (
  shows: (player: Player, match: Match, now: number) => unknown[],
  drawIt: (player: Player, match: Match, now: number, before?: Player) => void,
): Region => ({
  shows: (match, now) => (match.player ? shows(match.player, match, now) : []),
  draw: (match, now, before) => match.player && drawIt(match.player, match, now, before?.player),
});

export const text = (key: TextOf<'battle_royale_game'>): string =>
  QorLanguage.fetch(`battle_royale_game.${key}`);

export const secondsTo = (moment: number | undefined, now: number, round = Math.ceil): number =>
  Math.max(0, round(((moment ?? now) - now) / 1000));

/** The screen as it was drawn last. */
export class Drawing {
  private readonly shown: unknown[][];
  private before?: Match;

  constructor(private readonly regions: Region[]) {
    this.shown = regions.map(() => []);
  }

  draw(match: Match, now: number): void {
    for (const [index, region] of this.regions.entries()) {
      const shows = region.shows(match, now);
      const last = this.shown[index]!;
      if (shows.length === last.length && shows.every((value, at) => Object.is(value, last[at]))) continue;
      this.shown[index] = shows;
      region.draw(match, now, this.before);
    }
    this.before = match;
  }
}
