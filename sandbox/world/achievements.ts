/*
 * Counts fights won and kills towards marks that bring skill points, and lists everything a player
 * can achieve. Counting writes to the player and celebrates a mark at the moment it is reached.
 * The list is built anew from the player's present numbers at each call, so no earned entry is
 * stored here, and the totals add up that same list.
 */
import { mastery, places, STARS } from './places';
import type { Player } from './player';

interface AchievementGroup {
  key: string;
  name: string;
  list: { name: string; earned: boolean }[];
}

/** What fighters are known for. */
export const FAME = {
  wins: { title: 'Fighter', deeds: 'fights won' },
  kills: { title: 'Undertaker', deeds: 'opponents killed' },
};
type Deed = keyof typeof FAME;

/**
 * Must stay in ascending order, since nextMark takes the first one above the count.
 */
const MARKS = [10, 50, 100, 250, 500, 1000];
/** In skill points. */
export const MARK_GIVES = 2;

/** Undefined after the last one. */
export const nextMark = (done: number): number | undefined => MARKS.find((mark) => mark > done);

/** Counts what a fighter has done. Whoever reaches a mark is rewarded, and the next answer tells them. */
export function countDeeds(player: Player, deed: Deed, count = 1): void {
  // Looked up before the count rises: from 9 wins it is 10, which the tenth win meets. Looked up
  // afterwards it would already be 50, and the reward would never come.
  const mark = nextMark(player.fights[deed]);
  player.fights[deed] += count;
  // Past the last mark deeds still count, but bring nothing more.
  if (!mark || player.fights[deed] < mark) return;
  const { title, deeds } = FAME[deed];
  player.skillPoints += MARK_GIVES;
  player.celebrate({
    a_id: mark,
    cat: deed,
    msg: `${title}: ${mark} ${deeds}`,
    src: 'rank_ribbon_1.png',
    skl_pts: MARK_GIVES,
  });
}

/**
 * Reaching a mark exactly is enough: 50 wins earn 10 and 50, but not 100.
 */
const marks = (done: number, of: number[], name: (mark: number) => string): AchievementGroup['list'] =>
  of.map((mark) => ({ name: name(mark), earned: mark <= done }));

/** Everything that can be achieved. It follows from what players have done, wherever it is counted. */
export const achievements = (player: Player): AchievementGroup[] => [
  {
    key: 'fights',
    name: 'Fights',
    list: marks(player.fights.wins, MARKS, (mark) => `${mark} fights won`),
  },
  {
    key: 'kills',
    name: 'Kills',
    list: marks(player.fights.kills, MARKS, (mark) => `${mark} kills`),
  },
  {
    key: 'levels',
    name: 'Levels',
    list: marks(player.level, [5, 10, 25, 50, 75], (mark) => `Level ${mark}`),
  },
  {
    key: 'quests',
    name: 'Outbreaks',
    list: places
      .flatMap(({ jobs }) => jobs)
      .map((job) => ({ name: job.name, earned: mastery(player, job).stars === STARS })),
  },
  {
    key: 'raids',
    name: 'Raids',
    list: marks(player.raids.medalsTaken, [1, 3, 5, 10], (mark) =>
      mark === 1 ? 'First medal' : `${mark} medals`,
    ),
  },
];

export const earnedOf = ({ list }: AchievementGroup): number => list.filter(({ earned }) => earned).length;

/**
 * The same for everybody, whatever they have done: 21 marks and one entry for each job.
 */
export const possible = (player: Player): number =>
  achievements(player).reduce((sum, { list }) => sum + list.length, 0);

export const achieved = (player: Player): number =>
  achievements(player).reduce((sum, group) => sum + earnedOf(group), 0);
