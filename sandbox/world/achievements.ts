import { mastery, places, STARS } from './places';
import type { Player } from './player';

interface AchievementGroup {
  key: string;
  name: string;
  list: { name: string; earned: boolean }[];
}

const marks = (done: number, of: number[], name: (mark: number) => string): AchievementGroup['list'] =>
  of.map((mark) => ({ name: name(mark), earned: mark <= done }));

/** Everything that can be achieved. It follows from what players have done, wherever it is counted. */
export const achievements = (player: Player): AchievementGroup[] => [
  {
    key: 'fights',
    name: 'Fights',
    list: marks(player.fights.wins, [10, 50, 100, 250, 500, 1000], (mark) => `${mark} fights won`),
  },
  {
    key: 'kills',
    name: 'Kills',
    list: marks(player.fights.kills, [1, 10, 50, 100, 250], (mark) =>
      mark === 1 ? 'First kill' : `${mark} kills`,
    ),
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

export const possible = (player: Player): number =>
  achievements(player).reduce((sum, { list }) => sum + list.length, 0);

export const achieved = (player: Player): number =>
  achievements(player).reduce((sum, group) => sum + earnedOf(group), 0);
