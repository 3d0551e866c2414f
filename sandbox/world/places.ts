import type { Player } from './player';

export interface Job {
  id: string;
  name: string;
  energy: number;
  cash: number;
  experience: number;
}

export interface Place {
  id: string;
  name: string;
  level: number;
  jobs: Job[];
}

const RUNS_PER_STAR = 5;
const STARS = 3;

const place = (id: number, name: string, level: number, jobs: string[]): Place => ({
  id: String(id),
  name,
  level,
  jobs: jobs.map((job, index) => {
    const energy = 1 + id + index * 2;
    return {
      id: `${id}0${index + 1}`,
      name: job,
      energy,
      cash: energy * 90 * id,
      experience: energy * 2,
    };
  }),
});

/** In the order in which they open. */
export const places: Place[] = [
  place(1, 'Checkpoint Nine', 1, ['Search the Relief Crates', 'Mend the Outer Fence', 'Clear the Car Park']),
  place(2, 'Harrow Docks', 8, ['Unload the Night Ferry', 'Smoke Out the Warehouse', 'Hold the Crane Bridge']),
  place(3, 'Sable Tunnels', 18, ['Relight the Platforms', 'Escort the Doctors', 'Seal the Flooded Line']),
  place(4, 'Old Infirmary', 35, ['Recover the Vaccine', 'Quarantine Ward Six', 'Burn the Record Room']),
];

export const placeOf = (player: Player): Place => places.filter(({ level }) => level <= player.level).at(-1)!;

/** How far a job is mastered: stars, and percent of the way to the next. */
export function mastery(player: Player, job: Job): { stars: number; percent: number } {
  const runs = player.jobs.get(job.id) ?? 0;
  const stars = Math.min(STARS, Math.floor(runs / RUNS_PER_STAR));
  return { stars, percent: stars === STARS ? 100 : ((runs % RUNS_PER_STAR) * 100) / RUNS_PER_STAR };
}

export function progress(player: Player, { jobs }: Place): { done: number; percent: number } {
  const done = jobs.filter((job) => mastery(player, job).stars > 0).length;
  return { done, percent: Math.round((done * 100) / jobs.length) };
}
