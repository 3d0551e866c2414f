import type { Remedy } from '../../src/contract/quests';
import { text } from '../form';
import { sentence } from '../sentence';
import { countDeeds } from '../world/achievements';
import { addTo } from '../world/counts';
import { oneOf } from '../world/dice';
import { shareEarnings } from '../world/earnings';
import { eventState } from '../world/events';
import { incomeOf, itemBy, pictureOf, upkeepOf } from '../world/goods';
import { type Happening, happen, toldTo } from '../world/happenings';
import {
  type Job,
  lairs,
  mastery,
  newestPlace,
  placeOf,
  places,
  placeWith,
  progress,
  STARS,
  viewOf,
} from '../world/places';
import { experienceFor, type Player } from '../world/player';
import { findKey } from '../world/raids';
import { faceOf, grouped, type Picture } from '../world/record';
import { TOP_SLOTS } from '../world/squad';
import { leaveStage } from '../world/tutorial';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { ownBattle } from './bosses';
import { stepMission } from './missions';
import { landList } from './property';
import { keyRecords } from './raid_records';

const DROPS = 0.3;
const ASSISTS = 0.12;

/** What the job takes, and what of it is missing. */
function needs(player: Player, { needs }: Job, picture: Picture) {
  return Object.entries(needs).map(([id, qty]) => {
    const item = itemBy(id);
    const need = Math.max(0, qty - (player.items.get(id) ?? 0));
    return {
      id,
      src: picture(pictureOf(item)),
      name: item.name,
      qty,
      is_short: need > 0,
      need: String(need),
      cost: String(item.cost),
      upkeep: item.upkeep ?? 0,
      link: item.cost ? '' : `quests/item/${id}#`,
    };
  });
}

function jobRecord(player: Player, job: Job, picture: Picture, achieved = false) {
  const { stars, percent } = mastery(player, job);
  return {
    id: job.id,
    name: job.name,
    en: String(job.energy),
    cash_val: job.cash,
    xp: `+${job.experience} XP`,
    ...(job.kills && { kills: job.kills }),
    rate: percent,
    inv_in: needs(player, job, picture),
    ...(job.drop && { inv_out: { src: picture(pictureOf(itemBy(job.drop))), name: itemBy(job.drop).name } }),
    ach: {
      current_completes: stars,
      star_count: STARS,
      target_achieved: achieved,
      is_complete: stars === STARS,
      img: picture(`rank_ribbon_${STARS + 1 - Math.max(1, stars)}.png`),
    },
  };
}

const lockOf = (player: Player, level: number): string | undefined =>
  level > player.level ? `Unlocks at level ${level}` : undefined;

const waiting = (ask: PlayerAsk, place: string) =>
  Object.fromEntries(
    Object.entries(lairs[place] ?? {}).map(([field, boss]) => [field, ownBattle(ask, boss)]),
  );

function jobList(ask: PlayerAsk) {
  const { world, player, picture } = ask;
  const current = placeOf(player);
  const { percent } = progress(player, current);
  return {
    quests: current.jobs.map((job) => jobRecord(player, job, picture)),
    location: { loc_name: current.name, loc_img: picture(viewOf(current)) },
    loc_data: {
      current: current.id,
      loc_name: current.name,
      loc_prog: percent,
      loc_complete: percent === 100,
      loc_item: places.map((place) => {
        const locked = lockOf(player, place.level);
        return {
          loc_id: place.id,
          loc_name: place.name,
          loc_src: picture(viewOf(place)),
          loc_img: picture(`inventory/${place.icon}.png`),
          progress: progress(player, place).percent,
          ...(locked && { locked }),
          ...(place === current && !player.stage && waiting(ask, place.id)),
        };
      }),
    },
    ...(!player.stage && { raid: raidRecord(ask, eventState(world, 'raid').active) }),
  };
}

/** Keys are sought while raids run. Afterwards those left over can be traded in. */
const raidRecord = (ask: PlayerAsk, running: boolean) => ({
  ...keyRecords(ask),
  has_raid: running && (2 as const),
  raid_keys_enabled: true,
  has_turn_in: !running && ask.player.raids.leftovers > 0,
});

/** Moves the player, or says why not. */
function travel(player: Player, id: string | undefined): string | undefined {
  const place = places.find((one) => one.id === id);
  if (!place) return 'Nobody knows the way there.';
  if (place.level > player.level) return `The road to ${place.name} opens at level ${place.level}.`;
  player.place = place.id;
  return undefined;
}

const refused = (act: Remedy, msg?: string) => ({ quest_response: { txn: false as const, act, msg } });

/** An ally lends a hand now and then, or the squad has room for one who would. */
function assist({ world, player, picture }: PlayerAsk) {
  const ally = oneOf(
    player.allies.filter(({ isCast }) => isCast),
    world.random,
  );
  if (!ally || world.random() >= ASSISTS) return {};
  const squad_user = { u_id: ally.id, name: ally.name, alias: ally.name, image: picture(faceOf(ally)) };
  return {
    alliance_assist: { squad_user, space_avail: Number(player.allies.length < TOP_SLOTS) },
    can_share_contract: true,
  };
}

/** The run that masters a job is an achievement. */
function praise(player: Player, job: Job): void {
  player.skillPoints += 1;
  player.celebrate({
    a_id: job.id,
    cat: 'quest',
    msg: `You have mastered "${job.name}".`,
    src: 'rank_ribbon_1.png',
    skl_pts: 1,
  });
}

/** What the player comes upon: a key to a raid, or else now and then the thing that the job is known for. */
function loot({ world, player, picture }: PlayerAsk, job: Job) {
  const key = findKey(world, player, job.id);
  if (key) {
    return {
      raid_drop: true,
      raid_info: { count: player.raids.keys.filter(Boolean).length, name: 'The Drowned Choir' },
      inv_out: { name: key.name, src: picture(key.image) },
    };
  }
  if (!job.drop || world.random() >= DROPS) return undefined;
  const { id, name, attack, defense } = itemBy(job.drop);
  const own = (player.items.get(id) ?? 0) + 1;
  player.items.set(id, own);
  const src = picture(pictureOf({ name }));
  return { inv_out: { src, name, qty: 1, att: attack, def: defense, own } };
}

export const questActions = answering<PlayerAsk>()({
  load_quest(ask) {
    leaveStage(ask.player, 'quest_intro');
    return jobList(ask);
  },

  do_location_new(ask) {
    const { player, args } = ask;
    const [id, source] = args;
    const msg = travel(player, id);
    if (msg) return { travel: false, msg };
    return { ...(source === 'land' ? landList(ask) : jobList(ask)), travel: true };
  },

  /** From cards and links: `do_location/3/quest/302` also names the job to look at. */
  do_location(ask) {
    const { player, args } = ask;
    const [id, , job] = args;
    const moved = player.place !== id && !travel(player, id);
    return {
      ...jobList(ask),
      ...(moved && { travel: true }),
      ...(job && { l_id: id, q_id: job }),
    };
  },

  do_quest(ask) {
    const { world, player, args, picture } = ask;
    const job = placeWith(player, args[0])?.jobs.find(({ id }) => id === args[0]);
    if (!job) return refused({}, 'That outbreak is over.');
    if (needs(player, job, picture).some((item) => 'is_short' in item && item.is_short)) {
      return refused({ class: 'quest-missing-items' });
    }
    if (!player.energy.spend(job.energy)) return refused({ icon: 'en' });

    const starsBefore = mastery(player, job).stars;
    player.cash += job.cash;
    shareEarnings(world, player, job.cash);
    addTo(player.jobs, job.id);
    countDeeds(player, 'kills', job.kills);
    const counts = starsBefore < STARS && newestPlace(player).jobs.includes(job);
    const gps = counts ? player.gamerPoints.earn('outbreak_done') : 0;
    player.helpFaction('Outbreaks');
    const achieved = starsBefore < STARS && mastery(player, job).stars === STARS;
    // A newcomer's third outbreak brings the first level.
    const guided = player.stage === 'quest_3';
    player.learn(guided ? experienceFor(player.level) - player.experience : job.experience);
    if (achieved) praise(player, job);
    stepMission(player, 1, picture);
    if (player.stage?.startsWith('quest_')) leaveStage(player, player.stage);

    const found = loot(ask, job);
    return {
      quests: [jobRecord(player, job, picture, achieved)],
      quest_response: {
        txn: true,
        cash: `+$${grouped(job.cash)}`,
        xp: `+${job.experience} XP`,
        ...(job.kills && { kills: job.kills }),
        gps,
        ...found,
        ...assist(ask),
        ...(mastery(player, job).stars < STARS && !player.stage && { help_button: true }),
      },
    };
  },

  do_quest_buy({ player, args: [id] }) {
    const job = placeWith(player, id)?.jobs.find((one) => one.id === id);
    if (!job) return refused({}, 'That outbreak is over.');
    const missing = Object.entries(job.needs).flatMap(([item, qty]) => {
      const count = qty - (player.items.get(item) ?? 0);
      return count > 0 ? [{ item: itemBy(item), count }] : [];
    });
    const sum = (worth: (item: ReturnType<typeof itemBy>) => number) =>
      missing.reduce((total, { item, count }) => total + count * worth(item), 0);
    if (missing.some(({ item }) => !item.cost)) return refused({}, 'Nobody sells all of that.');
    if (sum(({ upkeep = 0 }) => upkeep) > incomeOf(player) - upkeepOf(player)) {
      return refused({ class: 'land-buy' });
    }
    const price = sum(({ cost }) => cost);
    if (price > player.cash) return refused({}, `You need $${grouped(price - player.cash)} more for that.`);
    player.cash -= price;
    for (const { item, count } of missing) {
      addTo(player.items, item.id, count);
    }
    return {
      quest_response: {
        txn: true,
        itm_prchs: true,
      },
    };
  },

  /** Leads to the job that an item comes from: on the list that is open, or at another place. */
  find_quest_by_item(ask) {
    const { player, args } = ask;
    const [item] = args;
    const place = places.find(({ jobs }) => jobs.some(({ drop }) => drop === item));
    const job = place?.jobs.find(({ drop }) => drop === item);
    if (!place || !job) return null;
    if (place.id === player.place) return { q_id: job.id };
    if (travel(player, place.id)) return null;
    return { ...jobList(ask), l_id: place.id, q_id: job.id };
  },

  do_ask_for_quest_help({ world, player, form }) {
    const asked = placeWith(player, text(form.quest_id));
    if (!asked) return refuse({ msg: 'That outbreak is over.' });
    happen(world, 'help_wanted', player, undefined, { job: text(form.quest_id), helpers: [] });
    return {
      response: {
        txn: true,
        msg: 'Your squad has been asked for help!',
        footer: 'Share the link to reach others too.',
      },
    };
  },

  do_quest_help({ world, player, args: [id, quest = ''], picture }) {
    const friend = world.player(id);
    const job = friend && placeWith(friend, quest)?.jobs.find((one) => one.id === quest);
    if (!job || friend === player) {
      return refuse({ msg: "This outbreak doesn't need any more help." });
    }
    const calls = toldTo(world, player).filter(
      (one): one is Happening<'help_wanted'> =>
        one.kind === 'help_wanted' && one.by === friend && one.job === quest,
    );
    if (calls[0]?.helpers.includes(player)) {
      return refuse({ msg: sentence`You have helped ${friend.name} with this already.` });
    }
    for (const { helpers } of calls) helpers.push(player);
    addTo(friend.jobs, quest);
    friend.cash += job.cash;
    player.cash += job.cash;
    player.learn(job.experience);
    player.gamerPoints.earn('friend_helped');
    happen(world, 'help', player, friend, { job: quest });
    stepMission(player, 6, picture);
    return {
      response: {
        txn: true,
        msg: sentence`You have helped ${friend.name} to "${job.name}".`,
        xp: `+${job.experience} XP`,
        cash: grouped(job.cash),
      },
    };
  },

  do_contract_request_help: ({ player }) => ({
    response:
      player.allies.length < TOP_SLOTS
        ? { txn: true, msg: 'Your contracts hang on every wall!' }
        : { txn: false, msg: 'Your top squad is full.' },
  }),
});
