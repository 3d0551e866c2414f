import { oneOf } from './dice';
import { attackWins } from './duel';
import { strengthOf } from './goods';
import type { Player } from './player';
import { DAY, HOUR, MINUTE } from './time';
import type { World } from './world';

/** After the world began. */
const FIRST = 95 * MINUTE;
const BRAWL = 20 * HOUR;
const SUDDEN_DEATH = 4 * HOUR;
const PAUSE = DAY;
/** How near the desk brings things. */
const SOON = 30;

/** How long somebody lies who was knocked out. */
const REST = 60;
export const GUARD = { lasts: 10 * MINUTE, recharge: 5 * MINUTE, share: 0.5 };

/** A target that still has more than this share of its health is safe from strong attacks. */
const STRONG_BELOW = 0.2;
const GENTLE = 3;
/** What a point of stamina takes from the other's health, more or less. */
const HIT = 70;

const MASKS = [
  ...['Heron', 'Badger', 'Moth', 'Otter', 'Raven', 'Stoat', 'Toad', 'Viper', 'Wren', 'Hare'],
  ...['Jackdaw', 'Lynx', 'Mole', 'Newt', 'Owl', 'Pike', 'Rook', 'Shrew', 'Swift', 'Tern'],
  ...['Vole', 'Wasp', 'Weasel', 'Kite', 'Hornet', 'Gull', 'Fox', 'Eel'],
];
/** Those to choose from. */
export const FACES = [1, 2, 3, 4, 5, 6, 7, 8, 9];
export const faceOf = (number: number): string => `profile_masked_${number}.png`;

/** Somebody in an arena, where nobody knows anybody. */
export interface Competitor {
  /** Names them for as long as it's told of, and tells nobody who they are. */
  id: string;
  player: Player;
  alias: string;
  nickname: string;
  face: string;
  health: number;
  readonly max: number;
  /** As it was when they joined. */
  readonly strength: { attack: number; defense: number };
  readonly level: number;
  score: number;
  kills: number;
  wins: number;
  losses: number;
  attacks: number;
  biggest: number;
  /** Knocked out until then, and who plays gets up by themselves. 0 while they stand. */
  returnsAt: number;
  /** Out for good. */
  out: boolean;
  revealed: boolean;
  guardUntil: number;
  guardAgainAt: number;
  readonly saved: Set<string>;
  collected: boolean;
}

export interface Bout {
  at: number;
  by: Competitor;
  on: Competitor;
  won: boolean;
  /** The target fell. */
  felled: boolean;
  spent: number;
  damage: number;
  hurt: number;
  score: number;
  experience: number;
}

export class Arena {
  readonly competitors = new Map<Player, Competitor>();
  readonly bouts: Bout[] = [];
  /** Names it, whenever it begins in the end. */
  readonly ts: number;
  suddenDeathAt: number;
  endsAt: number;

  constructor(public startsAt: number) {
    this.ts = startsAt;
    this.suddenDeathAt = startsAt + BRAWL;
    this.endsAt = this.suddenDeathAt + SUDDEN_DEATH;
  }

  join(player: Player, face: number, nickname: string): Competitor {
    const number = this.competitors.size;
    const max = 400 + player.level * 20;
    const round = Math.floor(number / MASKS.length);
    const competitor: Competitor = {
      id: `${this.ts.toString(36)}-${(number * 7919 + 101).toString(36)}`,
      player,
      alias: `Masked ${MASKS[number % MASKS.length]}${round > 0 ? ` ${round + 1}` : ''}`,
      nickname,
      face: faceOf(face),
      health: max,
      max,
      strength: strengthOf(player),
      level: player.level,
      score: 0,
      kills: 0,
      wins: 0,
      losses: 0,
      attacks: 0,
      biggest: 0,
      returnsAt: 0,
      out: false,
      revealed: false,
      guardUntil: 0,
      guardAgainAt: 0,
      saved: new Set(),
      collected: false,
    };
    this.competitors.set(player, competitor);
    return competitor;
  }

  find(id: string | undefined): Competitor | undefined {
    return [...this.competitors.values()].find((one) => one.id === id);
  }

  ranking(): Competitor[] {
    return [...this.competitors.values()].sort((a, b) => b.score - a.score || b.kills - a.kills);
  }

  rankOf(player: Player): number {
    return this.ranking().findIndex((one) => one.player === player) + 1;
  }

  isRunning(now: number): boolean {
    return now >= this.startsAt && now < this.endsAt;
  }

  isSuddenDeath(now: number): boolean {
    return now >= this.suddenDeathAt && now < this.endsAt;
  }

  /** Seconds until something changes for all. */
  left(now: number): number {
    return [this.startsAt, this.suddenDeathAt, this.endsAt].find((moment) => moment > now)! - now;
  }
}

export const stands = ({ health, out }: Competitor): boolean => health > 0 && !out;

const fillWithCast = (arena: Arena, { players }: World): void => {
  for (const player of players.filter(({ isCast }) => isCast)) {
    arena.join(player, 1 + (player.id % FACES.length), player.name);
  }
};

/** The one that everybody remembers, with a reward for whoever is in the world from its start. */
function firstArena(world: World): Arena {
  const arena = new Arena(world.started + FIRST - BRAWL - SUDDEN_DEATH - PAUSE);
  for (const player of world.players.filter(({ isNew, isCast }) => isCast || !isNew)) {
    const one = arena.join(player, 1 + (player.id % FACES.length), player.name);
    if (!player.isCast) win(one, 14);
  }
  return arena;
}

function win(one: Competitor, times: number): void {
  const kills = Math.floor(times / 5);
  one.attacks += times;
  one.wins += times;
  one.kills += kills;
  one.biggest = Math.max(one.biggest, HIT);
  one.score += times * 20 + kills * 50;
}

/** What the cast has done in all the hours in which nobody watched. Then the masks fall. */
function settle({ competitors }: Arena): void {
  for (const one of competitors.values()) {
    if (one.player.isCast) win(one, 1 + ((one.player.id * 13) % 17));
    one.alias = one.nickname;
  }
}

/** The arena that runs or comes next, and the one before it. */
export function arenas(world: World): { arena: Arena; last: Arena } {
  if (world.arenas.length === 0) world.arenas.push(firstArena(world));
  while (world.arenas.at(-1)!.endsAt <= world.now()) {
    settle(world.arenas.at(-1)!);
    const next = new Arena(world.arenas.at(-1)!.endsAt + PAUSE);
    fillWithCast(next, world);
    world.arenas.push(next);
  }
  const [last, arena] = world.arenas.slice(-2) as [Arena, Arena];
  // The cast gets up by itself.
  for (const one of arena.competitors.values()) {
    if (one.player.isCast && one.health === 0 && !one.out && one.returnsAt <= world.now()) getUp(one);
  }
  return { arena, last };
}

/** As home tells it. */
export function arenaState(world: World): { active: boolean; left: number } {
  const { arena } = arenas(world);
  const now = world.now();
  const active = arena.isRunning(now);
  return { active, left: (active ? arena.endsAt : arena.startsAt) - now };
}

export function getUp(competitor: Competitor): void {
  competitor.health = competitor.max;
  competitor.returnsAt = 0;
}

/** One attack. Whoever loses bleeds more. */
export function strike(world: World, by: Competitor, on: Competitor, stamina: number): Bout {
  const { arena } = arenas(world);
  const now = world.now();
  const spent = on.health > on.max * STRONG_BELOW ? Math.min(stamina, GENTLE) : stamina;
  const won = attackWins(
    world,
    { player: by.player, strength: by.strength.attack },
    { player: on.player, strength: on.strength.defense },
  );
  const guarded = on.guardUntil > now ? GUARD.share : 1;
  const wound = (one: Competitor, points: number) => {
    const lost = Math.min(one.health, Math.ceil(points * (0.8 + world.random() * 0.4)));
    one.health -= lost;
    return lost;
  };
  const damage = wound(on, (won ? HIT * spent : 12) * guarded);
  const hurt = wound(by, won ? 14 : 75);
  const felled = on.health === 0;
  const score = won ? 10 * spent + (felled ? 50 : 0) : 0;
  const experience = won ? 3 + spent : 1;
  for (const one of [by, on]) if (one.health === 0) fall(arena, one, now);
  by.attacks += 1;
  by.score += score;
  by.kills += Number(felled);
  by.biggest = Math.max(by.biggest, damage);
  by[won ? 'wins' : 'losses'] += 1;
  on[won ? 'losses' : 'wins'] += 1;
  by.player.learn(experience);
  const bout = { at: now, by, on, won, felled, spent, damage, hurt, score, experience };
  arena.bouts.unshift(bout);
  return bout;
}

function fall(arena: Arena, one: Competitor, now: number): void {
  if (arena.isSuddenDeath(now)) one.out = true;
  else one.returnsAt = now + REST;
}

/** Now and then somebody of the cast attacks, and whoever plays is a likely target. */
export function liveInArena(world: World): void {
  const { arena } = arenas(world);
  if (!arena.isRunning(world.now())) return;
  const standing = [...arena.competitors.values()].filter(stands);
  const by = oneOf(
    standing.filter(({ player }) => player.isCast),
    world.random,
  );
  const others = standing.filter((one) => one !== by);
  const players = others.filter(({ player }) => !player.isCast);
  const on = oneOf(players.length > 0 && world.random() < 0.5 ? players : others, world.random);
  if (by && on) strike(world, by, on, GENTLE);
}

/** For the desk: what would take hours comes in a moment. */
export const arenaDeeds: Record<string, (world: World) => void> = {
  'Arena: start soon': (world) => {
    const now = world.now();
    // Whoever missed the one that runs would have to wait for its end first.
    const running = arenas(world).arena;
    if (running.isRunning(now)) running.endsAt = now;
    const { arena } = arenas(world);
    arena.startsAt = now + SOON;
    arena.suddenDeathAt = arena.startsAt + BRAWL;
    arena.endsAt = arena.suddenDeathAt + SUDDEN_DEATH;
  },
  'Arena: sudden death soon': (world) => {
    const { arena } = arenas(world);
    const now = world.now();
    arena.startsAt = Math.min(arena.startsAt, now);
    arena.suddenDeathAt = now + SOON;
    arena.endsAt = arena.suddenDeathAt + SUDDEN_DEATH;
  },
  'Arena: knock the players out': (world) => {
    const { arena } = arenas(world);
    const players = [...arena.competitors.values()].filter(({ player }) => !player.isCast);
    if (!arena.isRunning(world.now())) return;
    for (const one of players.filter(stands)) {
      one.health = 0;
      fall(arena, one, world.now());
    }
  },
  'Arena: end soon': (world) => {
    const { arena } = arenas(world);
    const now = world.now();
    arena.startsAt = Math.min(arena.startsAt, now);
    arena.suddenDeathAt = Math.min(arena.suddenDeathAt, now);
    arena.endsAt = now + SOON;
  },
};
