import { type Job, mastery, type Place, placeOf, places, progress } from '../world/places';
import type { Player } from '../world/player';
import { grouped, type Picture } from '../world/record';
import { leaveStage } from '../world/tutorial';
import type { Actions, PlayerAsk } from './area';

const GAMER_POINTS = 50;
const MOST_GAMER_POINTS = 5000;

function jobRecord(player: Player, job: Job, picture: Picture): object {
  const { stars, percent } = mastery(player, job);
  return {
    id: job.id,
    name: job.name,
    en: job.energy,
    cash_val: job.cash,
    xp: `+${job.experience} XP`,
    rate: percent,
    inv_in: [],
    ach: {
      current_completes: stars,
      star_count: 3,
      target_achieved: stars > 0,
      is_complete: stars === 3,
      img: picture('rank_ribbon_1.png'),
    },
  };
}

function travelRecord(player: Player, current: Place, picture: Picture): object {
  const { percent } = progress(player, current);
  return {
    current: current.id,
    loc_name: current.name,
    loc_prog: percent,
    loc_complete: percent === 100,
    loc_item: places.map((place) => ({
      loc_id: place.id,
      loc_name: place.name,
      loc_src: picture(`location_${place.id}.png`),
      loc_img: picture(`location_${place.id}_small.png`),
      progress: progress(player, place).percent,
      ...(place.level > player.level && { locked: `Unlocks at level ${place.level}` }),
    })),
  };
}

export const questActions: Actions<PlayerAsk> = {
  load_quest({ player, picture }) {
    leaveStage(player, 'quest_intro');
    const place = placeOf(player);
    return {
      quests: place.jobs.map((job) => jobRecord(player, job, picture)),
      location: { loc_name: place.name, loc_img: picture(`location_${place.id}_small.png`) },
      loc_data: travelRecord(player, place, picture),
    };
  },

  do_quest({ player, args: [id], picture }) {
    const job = placeOf(player).jobs.find((one) => one.id === id);
    if (!job) return { quest_response: { txn: false, act: {} } };
    if (!player.energy.spend(job.energy)) return { quest_response: { txn: false, act: { icon: 'en' } } };
    player.cash += job.cash;
    player.jobs.set(job.id, (player.jobs.get(job.id) ?? 0) + 1);
    player.gamerPoints.quest = Math.min(MOST_GAMER_POINTS, player.gamerPoints.quest + GAMER_POINTS);
    player.learn(job.experience);
    player.helpFaction();
    return {
      quests: [jobRecord(player, job, picture)],
      quest_response: {
        txn: true,
        cash: `+$${grouped(job.cash)}`,
        xp: `+${job.experience} XP`,
        gps: GAMER_POINTS,
      },
    };
  },
};
