/*
 * Handles boosts between players: who can take one, sending, requesting, listing and using them.
 * Boosts of types 1 and 2 wait with the player, in one list for each gauge, until they are used;
 * attack boosts are offers that are looked up by whoever made them. Actions that change something
 * ask first whether it is allowed, so a refusal leaves everything as it was.
 */
import {
  adrenalineOf,
  canAsk,
  canBoost,
  canOffer,
  gaugeOf,
  MOST_BOOSTS,
  offerAdrenaline,
  offersFor,
  restOf,
  takeAdrenaline,
} from '../world/boosts';
import { type BoostType, happen, waitingFor } from '../world/happenings';
import { counted, faceOf } from '../world/record';
import { topSquad } from '../world/squad';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { stepMission } from './missions';
import { member } from './squad';

/**
 * Whatever isn't '1' counts as type 2, a missing id included.
 */
const typeOf = (id: string | undefined): BoostType => (id === '1' ? 1 : 2);

function useWaiting({ player }: PlayerAsk, type: BoostType, from: string | undefined) {
  const gauge = gaugeOf(type);
  const waiting = player.boosts[gauge];
  // Ids are compared as text because the request carries strings. If one sender has several
  // waiting, the first in the list is used.
  const used = waiting.findIndex(({ from_user_id }) => String(from_user_id) === from);
  if (used < 0) return { txn: false, msg: 'That boost has been used.' };
  const rest = restOf(player, gauge);
  // Seconds are rounded up to minutes, so 61 seconds are told as 2 minutes and nobody is sent back
  // too early.
  if (rest)
    return { txn: false, msg: `The next one can be used in ${counted(Math.ceil(rest / 60), 'minute')}.` };
  if (player[gauge].isFull) return { txn: false, msg: `Your ${gauge} is full already.` };
  // This is the player's own array, so the splice takes the boost from them. It comes after all
  // the checks, so that a full gauge or a running rest doesn't cost a boost.
  waiting.splice(used, 1);
  player.boostedAt[gauge] = player.now();
  player[gauge].fill();
  return { txn: true, type };
}

function useOffer({ world, player }: PlayerAsk, from: string | undefined) {
  const offer = offersFor(world, player).find(({ by }) => String(by.id) === from);
  if (!offer) return { txn: false, msg: 'Others were quicker: that offer is gone.' };
  if (adrenalineOf(player)) return { txn: false, msg: 'Your blood is up already.' };
  takeAdrenaline(player, offer);
  return { txn: true };
}

export const boostActions = answering<PlayerAsk>()({
  get_boost_count: ({ world, player }) => ({
    boosts: waitingFor(world, player, 'boost').length,
    request_en: canAsk(world, player, 1),
    request_st: canAsk(world, player, 2),
    send_atk: canOffer(world, player),
  }),

  /** Without a list when everybody has one waiting. */
  get_top_allies({ world, player, args: [type], picture }) {
    const top = topSquad(player);
    const ready = top.filter((ally) => canBoost(world, player, ally, typeOf(type)));
    // An empty top squad still gets a list, an empty one. The list is left out only when there are
    // allies and none of them can take the boost.
    return top.length > 0 && ready.length === 0
      ? {}
      : { top_alliance: ready.map((ally) => member(ally, picture)) };
  },

  /** What became of each boost stands by ally in `sent`. */
  send_boosts({ world, player, args: [id], form, picture }) {
    const type = typeOf(id);
    // The form may hold one id, several or none: wrapping and flattening makes a list of each. Ids
    // that match no player turn into empty arrays and vanish.
    const allies = [form.target_ids ?? []].flat().flatMap((to) => world.player(String(to)) ?? []);
    // Settled before anything is sent, since a boost that has just gone out could change the
    // answer. The same list then decides what is told of each ally below.
    const ready = allies.filter((ally) => canBoost(world, player, ally, type));
    for (const ally of ready) {
      happen(world, 'boost', player, ally, { boost: type });
      stepMission(player, 8, picture);
    }
    const sent = allies.map((ally) => [
      ally.id,
      ready.includes(ally) ? `${ally.name} got your boost.` : `${ally.name} can't take a boost right now.`,
    ]);
    return { txn: ready.length > 0, sent: Object.fromEntries(sent) };
  },

  send_attack_boost({ world, player }) {
    if (!canOffer(world, player)) return { txn: false };
    offerAdrenaline(world, player);
    return { txn: true };
  },

  request_boost({ world, player, args: [id] }) {
    const boost = typeOf(id);
    if (!canAsk(world, player, boost)) return { txn: false };
    happen(world, 'boost_wanted', player, undefined, { boost });
    return { txn: true };
  },

  load_boost_requests({ world, player, picture }) {
    const sender = (id: number) => {
      // Relies on the sender still being found in the world; without them, reading the name would
      // throw.
      const by = world.player(String(id))!;
      return { name: by.name, u_img: picture(faceOf(by)) };
    };
    // The sender's name and picture are looked up at each load, so the stored boost needs to hold
    // only their id.
    const kept = (gauge: 'energy' | 'stamina') =>
      player.boosts[gauge].map((boost) => ({ ...boost, ...sender(boost.from_user_id) }));
    return {
      energy_boosts: kept('energy'),
      stamina_boosts: kept('stamina'),
      attack_boosts: offersFor(world, player).map(({ by, until }) => ({
        u_id: by.id,
        from_user_id: by.id,
        ...sender(by.id),
        params: { expire_ts: until },
      })),
      boosts_objects: { 1: { max_pending: MOST_BOOSTS }, 2: { max_pending: MOST_BOOSTS } },
      energy_to: restOf(player, 'energy'),
      has_energy_to: restOf(player, 'energy') > 0,
      stamina_to: restOf(player, 'stamina'),
      has_stamina_to: restOf(player, 'stamina') > 0,
      vaccine_time_left: adrenalineOf(player),
      has_active_attack_boost: adrenalineOf(player) > 0,
    };
  },

  use_boost: (ask) => {
    const [id, from] = ask.args;
    // For an attack boost the second argument is the id of whoever offers it, for the others that
    // of the sender.
    return id === 'attack' ? useOffer(ask, from) : useWaiting(ask, typeOf(id), from);
  },
});
