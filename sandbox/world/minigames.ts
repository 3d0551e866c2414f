import { sentence } from '../sentence';
import { addTo } from './counts';
import { oneOf } from './dice';
import { eventState } from './events';
import { rarities } from './goods';
import { happen } from './happenings';
import { keepsakes } from './loyalty';
import type { Player } from './player';
import { HOUR } from './time';
import type { World } from './world';

/** What a door, a hand or a target may hold. Chances add up to 100; one without rewards is a miss. */
export interface Payout {
  percent: number;
  xp?: number;
  cash?: number;
  credits?: number;
  item?: string;
}

export interface Game {
  id: string;
  type: 'calendar' | 'high_roller' | 'shooter';
  name: string;
  place?: string;
  /** What a turn takes. */
  unit: 'Key' | 'Chip' | 'Shot';
  /** One comes free so often, in seconds, while the player has fewer than so many. */
  free: { every: number; most: number };
  tiers: { payout: number; cost: number }[];
  /** Friends who bring one more. */
  friends: number;
  /** Doors to open, hands to win, targets to hit. */
  targets: number;
  /** How often it can be finished while it runs. */
  plays: number;
  /** How long a round may take, where the game doesn't run for all at once. */
  lasts?: number;
  payouts: Payout[];
  prize: { item: string; xp: number; cash: number; credits: number };
}

export const games: Game[] = [
  {
    id: '1',
    type: 'calendar',
    name: 'Long Night',
    place: 'Harrow Docks',
    unit: 'Key',
    free: { every: 4 * HOUR, most: 6 },
    tiers: [
      { payout: 1, cost: 2 },
      { payout: 5, cost: 8 },
      { payout: 12, cost: 16 },
      { payout: 24, cost: 28 },
    ],
    friends: 3,
    targets: 24,
    plays: 3,
    payouts: [
      { percent: 40, xp: 1, cash: 1_200 },
      { percent: 30, xp: 1, cash: 2_500 },
      { percent: 20, xp: 1 },
      { percent: 10, xp: 1, cash: 12_000 },
    ],
    prize: { item: keepsakes[0]!.id, xp: 5, cash: 40_000, credits: 0 },
  },
  {
    id: '2',
    type: 'high_roller',
    name: 'High Roller',
    unit: 'Chip',
    free: { every: 180, most: 5 },
    tiers: [
      { payout: 5, cost: 3 },
      { payout: 12, cost: 6 },
      { payout: 30, cost: 12 },
    ],
    friends: 2,
    targets: 5,
    plays: Number.POSITIVE_INFINITY,
    lasts: 2 * HOUR,
    payouts: [
      { percent: 60, xp: 1, cash: 900 },
      { percent: 30, xp: 2, cash: 1_800 },
      { percent: 10, xp: 3, cash: 6_000 },
    ],
    prize: { item: rarities[1]!.id, xp: 20, cash: 15_000, credits: 5 },
  },
  {
    id: '3',
    type: 'shooter',
    name: 'Tin Row',
    place: 'Relief Line',
    unit: 'Shot',
    free: { every: 120, most: 8 },
    tiers: [
      { payout: 5, cost: 2 },
      { payout: 15, cost: 5 },
      { payout: 40, cost: 11 },
    ],
    friends: 2,
    targets: 12,
    plays: 3,
    lasts: 2 * HOUR,
    payouts: [
      { percent: 35 },
      { percent: 35, xp: 1, cash: 1_500 },
      { percent: 18, xp: 2, cash: 4_000 },
      { percent: 8, xp: 1, credits: 1 },
      { percent: 4, xp: 1, item: '23' },
    ],
    prize: { item: rarities[2]!.id, xp: 20, cash: 20_000, credits: 3 },
  },
];

export interface Card {
  suit: number;
  rank: number;
}

const RANKS = 13;
const SUITS = 4;

/** From 2 to ace. */
export const symbolOf = ({ rank }: Card): string =>
  ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'][rank]!;

/** How one player stands in one game. */
export class Turns {
  /** Doors that are open, hands won, targets hit: by their numbers. */
  readonly done = new Set<number>();
  finished = 0;
  /** When the round that runs is over. */
  ends = 0;
  /** The dealer's card waits for the player's word. */
  hand?: { wager: number; dealer: Card };
  /** Hands played, for an achievement. */
  hands = 0;
  /** Friends who have helped since the last one that they brought. */
  readonly helpers = new Set<Player>();
  readonly feed: { title: string; words: string; at: number }[] = [];
  private free: number;

  constructor(
    readonly game: Game,
    private readonly player: Player,
    private count: number,
    /** When the event that it belongs to is over. */
    readonly until: number,
    wait = game.free.every,
  ) {
    this.free = player.now() + wait;
  }

  /** Keys, chips or shots. */
  get units(): number {
    const { every, most } = this.game.free;
    const now = this.player.now();
    if (this.count < most && this.free <= now) {
      const come = Math.min(most - this.count, 1 + Math.floor((now - this.free) / every));
      this.count += come;
      this.free += come * every;
    }
    return this.count;
  }

  /** Seconds until the next free one; none is due while there are enough. */
  get wait(): number {
    return this.units < this.game.free.most ? this.free - this.player.now() : 0;
  }

  gain(units: number): void {
    this.count = this.units + units;
  }

  spend(units = 1): boolean {
    const { every, most } = this.game.free;
    const had = this.units;
    if (had < units) return false;
    this.count -= units;
    // The next free one is on its way from now on.
    if (had >= most && this.count < most) this.free = this.player.now() + every;
    return true;
  }

  get left(): number {
    return this.game.targets - this.done.size;
  }

  get canPlayAgain(): boolean {
    return this.finished < this.game.plays;
  }

  /** Clears the board for another round. */
  begin(): void {
    this.done.clear();
    this.hand = undefined;
    this.ends = this.player.now() + (this.game.lasts ?? 0);
  }

  tell(title: string, words: string): void {
    this.feed.unshift({ title, words, at: this.player.now() });
    this.feed.splice(30);
  }
}

const FIRST_UNITS = { calendar: 4, high_roller: 6, shooter: 8 };
const FIRST_WAIT = { calendar: 70 * 60, high_roller: 120, shooter: 90 };

/** The calendar runs with its event, the others by the day. What a player holds is kept for the next one. */
function endOfEvent(world: World, game: Game): number {
  const { left } = eventState(world, game.type === 'calendar' ? 'calendar' : 'challengeDay');
  return world.now() + left;
}

export function turnsOf(world: World, player: Player, game: Game): Turns {
  const before = player.minigames.get(game.id);
  if (before && before.until > world.now()) return before;
  const next = before
    ? new Turns(game, player, before.units, endOfEvent(world, game))
    : new Turns(game, player, FIRST_UNITS[game.type], endOfEvent(world, game), FIRST_WAIT[game.type]);
  next.hands = before?.hands ?? 0;
  player.minigames.set(game.id, next);
  return next;
}

export const runs = (world: World, { type }: Game): boolean =>
  type !== 'calendar' || eventState(world, 'calendar').active;

export function drawPayout(world: World, { payouts }: Game): Payout {
  let chance = world.random() * 100;
  for (const payout of payouts) {
    chance -= payout.percent;
    if (chance < 0) return payout;
  }
  return payouts[0]!;
}

/** Any of the deck but the one that lies there. */
export function drawCard(world: World, other?: Card): Card {
  const index = Math.floor(world.random() * (RANKS * SUITS - (other ? 1 : 0)));
  const taken = other ? (other.suit - 1) * RANKS + other.rank : RANKS * SUITS;
  const place = index < taken ? index : index + 1;
  return { suit: 1 + Math.floor(place / RANKS), rank: place % RANKS };
}

export function pay(player: Player, { xp = 0, cash = 0, credits = 0, item }: Omit<Payout, 'percent'>): void {
  player.cash += cash;
  if (credits) player.earnCredits(credits);
  if (item) addTo(player.items, item);
  if (xp) player.learn(xp);
}

const isAsking = (world: World, player: Player, game: Game): boolean =>
  world.happenings.some(
    (one) =>
      one.kind === 'turns_wanted' && one.by === player && one.game === game && isOpenCall(world, one.at),
  );

/** Nobody hears of the same wish twice within so many seconds. */
const CALL_LASTS = 600;
const isOpenCall = (world: World, at: number): boolean => at > world.now() - CALL_LASTS;

/** Tells whether the call was a new one. */
export function askFriends(world: World, player: Player, game: Game): boolean {
  if (isAsking(world, player, game)) return false;
  happen(world, 'turns_wanted', player, undefined, { game, helpers: [] });
  world.onCall?.(player, game);
  return true;
}

const RUNS_OUT = 0.08;

/** Now and then somebody runs out of turns, and their friends hear of it. */
export function runOut(world: World, people: Player[]): void {
  if (world.random() > RUNS_OUT) return;
  askFriends(world, oneOf(people, world.random)!, oneOf(games, world.random)!);
}

/** A friend lends a hand. Enough of them bring a key, a chip or a shot. Says why not, where it doesn't help. */
export function helpOut(world: World, helper: Player, friend: Player, game: Game): string | undefined {
  const turns = turnsOf(world, friend, game);
  if (helper === friend) return 'You can only help others.';
  if (!runs(world, game)) return 'This challenge is over.';
  if (turns.helpers.has(helper)) return sentence`You have helped ${friend.name} already.`;
  turns.helpers.add(helper);
  helper.challenges.helped += 1;
  for (const call of world.happenings) {
    if (call.kind === 'turns_wanted' && call.by === friend && call.game === game) call.helpers.push(helper);
  }
  turns.tell('Help', `${helper.name} lent a hand.`);
  happen(world, 'turns_help', helper, friend, { game });
  if (turns.helpers.size < game.friends) return undefined;
  turns.helpers.clear();
  turns.gain(1);
  turns.tell('Help', `Your friends brought you a ${game.unit}.`);
  return undefined;
}
