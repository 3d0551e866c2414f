/*
 * Keeps the boosts that allies send and decides when more may be sent, asked for or offered. A
 * boost goes into the player's store for its gauge, energy or stamina. Adrenaline takes another
 * way: an offer is a happening in the world, offersFor picks those still open to a player, and
 * takeAdrenaline notes the taker and starts the effect.
 */
import { type BoostType, type Happening, happen, lately } from './happenings';
import type { Player } from './player';
import { DAY, HOUR } from './time';
import type { World } from './world';

export type Boosted = 'energy' | 'stamina';

/** What an ally has sent, until it is used. */
export interface Boost {
  boost_id: BoostType;
  from_user_id: number;
  sent_ts: number;
}

/**
 * For each gauge by itself: ten for energy leave room for ten for stamina.
 */
export const MOST_BOOSTS = 10;
/**
 * Also runs for each gauge apart. A boost used at 1000 leaves 200 seconds to wait at 1100.
 */
const REST = 300;
const OFFER_LASTS = 43_200;
const OFFER_EVERY = DAY;
const ASK_EVERY = HOUR;
const ADRENALINE_LASTS = 1_800;
const TAKERS = 20;

export const gaugeOf = (type: BoostType): Boosted => (type === 1 ? 'energy' : 'stamina');

/** Seconds until the next boost of the kind can be used. */
export const restOf = (player: Player, gauge: Boosted): number =>
  Math.max(0, player.boostedAt[gauge] + REST - player.now());

export const adrenalineOf = (player: Player): number => Math.max(0, player.adrenalineUntil - player.now());

/** One of each kind waits for an ally at a time. */
export const canBoost = (world: World, player: Player, ally: Player, type: BoostType): boolean =>
  player.allies.includes(ally) &&
  !world.happenings.some(
    (one) => one.kind === 'boost' && one.waits && one.by === player && one.to === ally && one.boost === type,
  );

/**
 * False means that the store was full and nothing was added, so the caller has to look at the
 * result.
 */
export function keepBoost(player: Player, { by, boost, at }: Happening<'boost'>): boolean {
  const kept = player.boosts[gaugeOf(boost)];
  if (kept.length >= MOST_BOOSTS) return false;
  kept.push({ boost_id: boost, from_user_id: by.id, sent_ts: at });
  return true;
}

export const canAsk = (world: World, player: Player, type: BoostType): boolean =>
  !lately(world, player, ASK_EVERY, (one) => one.kind === 'boost_wanted' && one.boost === type);

export const canOffer = (world: World, player: Player): boolean =>
  !lately(world, player, OFFER_EVERY, ({ kind }) => kind === 'boost_offer');

export const offerAdrenaline = (world: World, player: Player): void =>
  happen(world, 'boost_offer', player, undefined, { until: world.now() + OFFER_LASTS, takers: [] });

/** The offers of allies that the player hasn't taken yet. */
export const offersFor = (world: World, player: Player): Happening<'boost_offer'>[] =>
  world.happenings.filter(
    (one): one is Happening<'boost_offer'> =>
      one.kind === 'boost_offer' &&
      one.by.allies.includes(player) &&
      one.until > world.now() &&
      one.takers.length < TAKERS &&
      !one.takers.includes(player),
  );

/**
 * Checks nothing itself: the offer should come from offersFor, which leaves out those that have
 * run out, are full or were already taken by this player.
 */
export function takeAdrenaline(player: Player, offer: Happening<'boost_offer'>): void {
  offer.takers.push(player);
  // Counts from now and doesn't add up: with 600 seconds left, another offer makes it 1800, not
  // 2400.
  player.adrenalineUntil = player.now() + ADRENALINE_LASTS;
}
