import type { Boss } from '../../src/contract/bosses';
import { addTo } from './counts';
import { boostOf } from './fights';
import { armedItems, type Item, items, rarities, strengthOf } from './goods';
import type { Player } from './player';
import { countRaid } from './raids';
import { DAY, HOUR } from './time';
import type { World } from './world';

type BossType = 'single' | 'coop' | 'world' | 'raid';

export interface BossKind {
  id: number;
  name: string;
  type: BossType;
  level: number;
  health: number;
  attack: number;
  defense: number;
  /** How long it can be fought, in seconds. */
  lasts: number;
  cash: number;
  experience: number;
  /** What it may lose with any blow: weapons, as the game offers to arm it. */
  finds: Item[];
  /** Whoever has it armed hits harder. Raid bosses fear nothing. */
  fears?: Item;
  /** It wakes only for all four keys. */
  keyed?: true;
}

const isWeapon = ({ type }: Item): boolean => type === 'weapon';

function boss(
  id: number,
  type: BossType,
  name: string,
  level: number,
  health: number,
  lasts = 12 * HOUR,
): BossKind {
  const known = items.filter((item) => isWeapon(item) && (item.level ?? 0) <= level);
  return {
    id,
    type,
    name,
    level,
    health,
    attack: 10 + level * 3,
    defense: 8 + level * 2,
    lasts,
    cash: health * 4,
    experience: 20 + level * 4,
    finds: known.slice(-2),
    fears: type === 'raid' ? undefined : known[id % known.length],
  };
}

export const bossKinds: BossKind[] = [
  boss(1, 'single', 'Old Skarrow', 2, 260),
  boss(2, 'single', 'The Lamplighter', 12, 1_600),
  boss(3, 'coop', 'Brute of Gate Nine', 10, 2_400),
  boss(4, 'coop', 'The Ferryman', 18, 9_000),
  boss(5, 'coop', 'Mother Ogre', 40, 40_000),
  boss(6, 'world', 'The Thing Under Sable', 15, 900_000, 48 * HOUR),
  boss(7, 'raid', 'Spider of the Causeway', 15, 14_000, DAY),
  { ...boss(8, 'raid', 'The Drowned Choir', 25, 60_000, DAY), keyed: true },
];

/** What the reward for a raid may hold instead of an ordinary find. */
export const superiorFinds = rarities.filter(isWeapon);

export const canWake = ({ level }: Player, type: BossType): boolean =>
  bossKinds.some((kind) => kind.type === type && kind.level <= level);

export const canRaid = (player: Player): boolean => canWake(player, 'raid');

export const NORMAL = { min: 1, max: 4 };
export const POWER = { min: 5, max: 20 };
/** What a raid's party can heal at once, and by how much an energy point helps. */
export const HEAL = { min: 10, max: 50, worth: 6 };
/** What a power attack adds, and how many friends it takes. Raids know only the first. */
export const powerAttacks = [
  { name: 'Barrage', image: 'barrage_attack.png', attack: 24, defense: 10, friends: 0 },
  { name: 'Firestorm', image: 'firestorm_attack.png', attack: 60, defense: 25, friends: 20 },
];
export type PowerAttack = (typeof powerAttacks)[number];

export const powerOf = ({ allies }: Player, { type }: BossKind): PowerAttack =>
  powerAttacks.filter(({ friends }) => friends <= (type === 'raid' ? 0 : allies.length)).at(-1)!;

/** How much an armed thing adds that the boss fears. */
export const fearOf = ({ attack }: Item): number => 4 * attack;

/** The part of a boss's health that brings a helper the whole reward. */
const HELP = 0.05;
const PARTY = 4_000;
const WORLD_REST = 120;

/** The levels that an invite into a raid is for, and how many it lets in. */
export const inviteTiers = {
  low: { level: 20, num: 10 },
  mid: { level: 20, num: 10 },
  high: { level: 60, num: 5 },
};
type InviteTier = keyof typeof inviteTiers;

export const tierOf = ({ level }: Player): InviteTier =>
  level <= inviteTiers.low.level ? 'low' : level < inviteTiers.high.level ? 'mid' : 'high';

/** What one player has put into a battle besides the damage, and got out of it. */
const noEffort = () => ({ actions: 0, healed: 0, taken: 0, cash: 0, experience: 0, at: 0 });
type Effort = ReturnType<typeof noEffort>;

/** One boss that somebody has woken, and all who hit it. */
export class BossBattle {
  health: number;
  readonly started: number;
  /** When its time is up. */
  private ends: number;
  /** What is left of a raid's party. */
  party = PARTY;
  readonly maxParty = PARTY;
  readonly damage = new Map<Player, number>();
  readonly collected = new Set<Player>();
  /** When each may hit a world boss again. */
  readonly rests = new Map<Player, number>();
  readonly posts: { from: Player; text: string; at: number }[] = [];
  isPublic = false;
  /** The most that each helper may deal. */
  helperLimit: number;
  readonly efforts = new Map<Player, Effort>();
  /** The raid's own name in links. */
  readonly invite: string;
  readonly codes: Record<InviteTier, string>;

  constructor(
    readonly kind: BossKind,
    readonly owner: Player,
    now: number,
  ) {
    this.health = kind.health;
    this.started = now;
    this.ends = now + kind.lasts;
    this.helperLimit = kind.health;
    this.invite = `r${kind.id}${owner.id}${now % 10_000}`;
    this.codes = { low: `${this.invite}a`, mid: `${this.invite}b`, high: `${this.invite}c` };
    this.damage.set(owner, 0);
  }

  get isDead(): boolean {
    return this.health <= 0;
  }

  /** What its fighters write in the chat: a link by which others join them. */
  get call(): string {
    const { kind, owner, started, invite } = this;
    const raid = kind.type === 'raid';
    const path = raid ? `boss/raid/${invite}` : `boss/view/${owner.id}/${kind.id}/${started}`;
    const name = `Need Help with ${kind.name}, ${raid ? 'Raid' : 'Boss'} Level ${kind.level}`;
    return `link${JSON.stringify({ name, path })}$`;
  }

  /** How many of each tier fight beside the owner. */
  get helpers(): Record<InviteTier, number> {
    const helpers = { low: 0, mid: 0, high: 0 };
    for (const fighter of this.damage.keys()) if (fighter !== this.owner) helpers[tierOf(fighter)] += 1;
    return helpers;
  }

  /** Friends come as they like, everybody else only where the owner lets them. */
  welcomes(player: Player, code?: string): boolean {
    if (this.isPublic || this.damage.has(player) || this.owner.allies.includes(player)) return true;
    const tier = tierOf(player);
    return Boolean(code) && this.codes[tier] === code && this.helpers[tier] < inviteTiers[tier].num;
  }

  /** The damage, in a raid also the healing, that brings a helper the whole reward. */
  get goal(): number {
    return Math.min(this.helperLimit, Math.ceil(this.kind.health * HELP));
  }

  /** How much of the reward is theirs, from 0 to 1. Who woke the boss only has to take part. */
  shareOf(player: Player): number {
    const done = (this.damage.get(player) ?? 0) + (this.efforts.get(player)?.healed ?? 0);
    return player === this.owner ? Number(done > 0) : Math.min(1, done / this.goal);
  }

  /** Counts an action of a player. */
  count(player: Player, at: number, by: Partial<Effort>): void {
    const effort = this.efforts.get(player) ?? noEffort();
    for (const [name, amount] of Object.entries(by)) effort[name as keyof Effort] += amount;
    this.efforts.set(player, { ...effort, actions: effort.actions + 1, at });
  }

  left(now: number): number {
    return Math.max(0, this.ends - now);
  }

  /** Its fighters get all of the time once more. */
  extend(now: number): void {
    this.ends = now + this.kind.lasts;
  }

  isOver(now: number): boolean {
    return this.isDead || this.left(now) === 0 || (this.kind.type === 'raid' && this.party <= 0);
  }

  isLost(now: number): boolean {
    return !this.isDead && this.isOver(now);
  }

  /** Seconds since its time was up. */
  ended(now: number): number {
    return now - this.ends;
  }

  /** What this player can do now. */
  actionFor(player: Player, now: number): NonNullable<Boss['action']> {
    if (this.isDead) return this.collected.has(player) || !this.shareOf(player) ? 'locked' : 'collect';
    if (this.isOver(now)) return 'failed';
    return (this.rests.get(player) ?? 0) > now ? 'timeout' : 'attack';
  }
}

export interface Hit {
  damage: number;
  hurt: number;
  partyLoss: number;
}

export function hit(
  world: World,
  battle: BossBattle,
  player: Player,
  stamina: number,
  power?: PowerAttack,
): Hit {
  const { kind } = battle;
  const fear = kind.fears && armedItems(player).includes(kind.fears) ? fearOf(kind.fears) : 0;
  const attack = strengthOf(player).attack + fear + (power?.attack ?? 0);
  const strength = attack * (1 + boostOf(stamina) / 100);
  const wanted = Math.ceil((strength * stamina * (0.8 + world.random() * 0.4) * 30) / (kind.defense + 20));
  const damage = Math.min(battle.health, wanted);
  battle.health -= damage;
  addTo(battle.damage, player, damage);
  const fierce = Math.max(0, kind.attack * (0.6 + world.random() * 0.5) - (power?.defense ?? 0));
  const raid = kind.type === 'raid';
  const partyLoss = raid ? Math.min(battle.party, Math.ceil(fierce)) : 0;
  battle.party -= partyLoss;
  if (kind.type === 'world') battle.rests.set(player, world.now() + WORLD_REST);
  if (raid && battle.isDead)
    for (const one of battle.damage.keys()) if (battle.shareOf(one)) countRaid(world, one, 'kill');
  return { damage, partyLoss, hurt: raid ? 0 : player.health.lose(Math.ceil(fierce / 12)) };
}
