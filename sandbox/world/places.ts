import type { Unlock } from '../../src/contract/player';
import type { Player } from './player';

export interface Job {
  id: string;
  name: string;
  energy: number;
  cash: number;
  experience: number;
  /** How many skarrow fall each time. */
  kills: number;
  /** What it takes, by item, and stays with the player. */
  needs: Record<string, number>;
  /** What may turn up on the way. */
  drop?: string;
}

export interface Place {
  id: string;
  name: string;
  level: number;
  icon: string;
  jobs: Job[];
}

type Plan = [name: string, more?: Partial<Pick<Job, 'kills' | 'needs' | 'drop'>>];

const RUNS_PER_STAR = 5;
export const STARS = 3;

const place = (id: number, name: string, level: number, icon: string, jobs: Plan[]): Place => ({
  id: String(id),
  name,
  level,
  icon,
  jobs: jobs.map(([job, more], index) => {
    const energy = 1 + id + index * 2;
    return {
      id: `${id}0${index + 1}`,
      name: job,
      energy,
      cash: energy * 90 * id,
      experience: energy * 2,
      kills: 0,
      needs: {},
      ...more,
    };
  }),
});

/** In the order in which they open. */
export const places: Place[] = [
  place(1, 'Checkpoint Nine', 1, 'road', [
    ['Search the Relief Crates'],
    ['Mend the Outer Fence', { drop: '21' }],
    ['Clear the Car Park', { kills: 2, needs: { 1: 1 } }],
  ]),
  place(2, 'Harrow Docks', 8, 'harbor_dock', [
    ['Unload the Night Ferry', { needs: { 21: 1 } }],
    ['Smoke Out the Warehouse', { kills: 3, drop: '22' }],
    ['Hold the Crane Bridge', { kills: 5, needs: { 2: 2, 3: 1 } }],
  ]),
  place(3, 'Sable Tunnels', 18, 'rail_road', [
    ['Relight the Platforms', { drop: '23' }],
    ['Escort the Doctors', { kills: 4, needs: { 3: 8, 5: 2 } }],
    ['Seal the Flooded Line', { kills: 6, needs: { 4: 6, 22: 1 } }],
  ]),
  place(4, 'Old Infirmary', 30, 'hospital_cross', [
    ['Recover the Vaccine', { kills: 4, needs: { 22: 2 } }],
    ['Quarantine Ward Six', { kills: 8, needs: { 4: 10 } }],
    ['Burn the Record Room', { kills: 10, needs: { 5: 8, 23: 3 } }],
  ]),
];

/** Who waits below the jobs, by place: the boss's id, under the field that names it. */
export const lairs: Record<string, { boss: number } | { single_boss: number }> = {
  1: { single_boss: 1 },
  3: { boss: 4 },
};

/** The picture of a place is drawn after its name. */
export const viewOf = ({ name }: { name: string }): string =>
  `location_${name.toLowerCase().replace(' ', '_')}_view.png`;

export const placeOf = (player: Player): Place => places.find(({ id }) => id === player.place)!;

/** The last one that has opened to a player. */
export const newestPlace = (player: Player): Place =>
  places.filter(({ level }) => level <= player.level).at(-1)!;

/** Where a job is done. Nobody reaches one whose place is still closed. */
export const placeWith = (player: Player, job: string | undefined): Place | undefined =>
  places.find(({ level, jobs }) => level <= player.level && jobs.some(({ id }) => id === job));

/** How far a job is mastered: stars, and percent of the way to the last one. */
export function mastery(player: Player, job: Job): { stars: number; percent: number } {
  const runs = Math.min(player.jobs.get(job.id) ?? 0, RUNS_PER_STAR * STARS);
  return {
    stars: Math.floor(runs / RUNS_PER_STAR),
    percent: Math.floor((runs * 100) / (RUNS_PER_STAR * STARS)),
  };
}

export function progress(player: Player, { jobs }: Place): { done: number; percent: number } {
  const done = jobs.filter((job) => mastery(player, job).stars > 0).length;
  return { done, percent: Math.round((done * 100) / jobs.length) };
}

/** What a player's new level has opened, as the card of news shows it. */
export const opened = (from: number, to: number): Unlock[] =>
  places
    .filter(({ level }) => level > from && level <= to)
    .map(({ id, name }) => ({
      type: 'location',
      title: name,
      img: viewOf({ name }),
      attrs: [{ name: 'loc', value: id }],
    }));
