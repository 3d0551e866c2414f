/*
 * Fills up energy, stamina and health, for credits through offers or for cash through the medic.
 * An offer is looked up by its id, checked for a refusal, paid and then taken, and the same price
 * function serves the quote and the purchase. The medic charges by the health that is missing, so
 * a price has to be read before the healing changes it. Energy and stamina are free for low
 * levels, which also have a milder condition for refilling them.
 */
import { own } from '../own';
import { restOf } from '../world/boosts';
import { isWeak } from '../world/fights';
import type { Player } from '../world/player';
import { grouped } from '../world/record';
import { clock } from '../world/time';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';

/** Newcomers refill energy and stamina for nothing. */
const FREE_UNTIL = 10;
export const NO_CREDITS =
  'You do not have enough Relief Credits to accept this offer. Buy or Earn more Relief Credits';

interface Refill {
  price: number;
  /** What is wrong with taking it now. */
  refusal?(player: Player): string | false;
  /**
   * Carries the offer out and returns the message for the player; it checks nothing, so refusal
   * and payment come first.
   */
  take(player: Player): string;
}

const gauge = (name: 'energy' | 'stamina' | 'health', price: number): Refill => ({
  price,
  // Yields false when nothing stands in the way, so that the caller can go on to the credits.
  refusal: (player) => !canRefill(player, name) && `Your ${name} is too high to accept this offer.`,
  take(player) {
    player[name].fill();
    return `Your ${name} is full again.`;
  },
});

/** What credits refill, by the ids of their offers. */
const refills: Record<string, Refill> = {
  3: {
    price: 15,
    take(player) {
      // Grows with the level: at level 12 it is 10,000 + 12,000 = 22,000.
      const cash = 10_000 + player.level * 1_000;
      player.cash += cash;
      return `You got $${grouped(cash)}.`;
    },
  },
  4: gauge('health', 5),
  5: gauge('energy', 10),
  6: gauge('stamina', 10),
};

/**
 * The ids are those of energy and stamina in refills and must change together with them. Level 10
 * is still free.
 */
const isFree = (player: Player, id: string): boolean =>
  player.level <= FREE_UNTIL && (id === '5' || id === '6');

/**
 * Expects a known id; an unknown one would fail on the missing entry.
 */
export const refillPrice = (player: Player, id: string): number =>
  isFree(player, id) ? 0 : refills[id]!.price;

function canRefill(player: Player, name: 'energy' | 'stamina' | 'health'): boolean {
  const { value, max } = player[name];
  // Newcomers may refill as soon as a single point is missing. Health is left out, as its refill
  // isn't free for them either.
  if (name !== 'health' && player.level <= FREE_UNTIL) return value < max;
  // Others have to be down to a fifth, rounded down: with a maximum of 52, 10 is low enough and 11
  // is not.
  return value <= Math.floor(max / 5);
}

const termsOf = (player: Player, id: string) => ({
  cost: { cost: refillPrice(player, id) },
  free_refill: isFree(player, id),
});

/** Half of what is missing, or everything for three times the price. */
export const healPrice = (player: Player, power: boolean): number =>
  (player.health.max - player.health.value) * (power ? 30 : 10);

function heal(player: Player, power: boolean): boolean {
  // With 60 points missing, half of them costs 600 and all of them 1,800. At full health the price
  // is 0 and the call succeeds.
  const price = healPrice(player, power);
  if (player.cash < price) return false;
  player.cash -= price;
  if (power) player.health.fill();
  else player.health.gain(Math.ceil((player.health.max - player.health.value) / 2));
  return true;
}

/** A personal medic comes by himself to who is too weak to fight and can pay him. */
export function callMedic(player: Player) {
  // Kept from before the healing, because afterwards fewer points are missing and the price would
  // come out lower.
  const price = healPrice(player, false);
  // The healing stands last since it takes the cash: it is tried only for a weak player with a
  // medic, and without enough cash it changes nothing.
  if (!player.medic || !isWeak(player) || !heal(player, false)) return undefined;
  return {
    personal_medic: { msg: `HEALTHICON Your medic has patched you up for CASHICON${grouped(price)}.` },
  };
}

export const refillActions = answering<PlayerAsk>()({
  do_get_energy_cost({ player }) {
    const { wait } = player.energy;
    return { oid: '5', en_timer: clock(wait), en_curr: wait };
  },

  do_get_stamina_cost({ player }) {
    const { wait } = player.stamina;
    return { oid: '6', st_timer: clock(wait), st_curr: wait };
  },

  do_get_energy_cost_and_boosts: ({ player }) => ({
    ...termsOf(player, '5'),
    boosts: { energy: player.boosts.energy, energy_blocked: restOf(player, 'energy') > 0 },
  }),

  do_get_stamina_cost_and_boosts: ({ player }) => ({
    ...termsOf(player, '6'),
    boosts: { stamina: player.boosts.stamina, stamina_blocked: restOf(player, 'stamina') > 0 },
  }),

  do_offer_accept({ player, args: [id = ''] }) {
    const refill = own(refills, id);
    if (!refill) return { offer_response: { txn: false, msg: 'This offer has ended.' } };
    const price = refillPrice(player, id);
    // A gauge that is too full is named before a lack of credits. Offers without a refusal of
    // their own are checked for credits alone.
    const refusal = refill.refusal?.(player) || (player.credits < price && NO_CREDITS);
    if (refusal) return { offer_response: { txn: false, msg: refusal, purchase_type: 'offer' } };
    // Also runs for a free refill, with a price of 0.
    player.spendCredits(price, 'refill');
    return {
      offer_response: { txn: true, msg: refill.take(player), purchase_type: 'offer', cost: price },
    };
  },

  do_get_heal_cost({ player }) {
    const { wait } = player.health;
    const [price, power] = [healPrice(player, false), healPrice(player, true)];
    return {
      cost: price,
      formatted_cost: grouped(price),
      canPHeal: player.medic,
      medic_enabled: player.medic,
      raw_p_cost: power,
      formatted_p_cost: grouped(power),
      raw_cash_flow: player.cash,
      hp_timer: clock(wait),
      hp_curr: wait,
    };
  },

  do_heal_user({ player, args: [, power] }) {
    const price = healPrice(player, power === '1');
    if (!heal(player, power === '1')) {
      // A failed healing leaves the cash untouched, so the difference is exactly what the player
      // still needs.
      return refuse({ msg: "You can't afford the medic.", diff: grouped(price - player.cash) });
    }
    return { response: { txn: true, msg: 'Patched up and ready.' } };
  },
});
