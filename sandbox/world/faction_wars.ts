import { dice, oneOf } from './dice';
import { attackWins } from './duel';
import type { Faction } from './factions';
import { Gauge } from './gauge';
import { type Strength, strengthOf } from './goods';
import type { Player } from './player';
import { DAY, HOUR, MINUTE } from './time';
import type { World } from './world';

const LASTS = 3 * DAY;
/** From the end of a war to the start of the next. */
const PAUSE = DAY;
const FIRST_STARTS_IN = 10 * MINUTE;
/** How long after the start somebody can still come along. */
const LATE = DAY;
const RESPAWN = 3 * MINUTE;
/** How near the desk brings something: there's time to look at the clock. */
const SHORTLY = 30;
/** How often the people whom nobody plays attack, when they are left alone. */
const WATCH = 6 * HOUR;

const TOKENS = { most: 300, atFirst: 60, every: 4 * MINUTE, refill: 67 };
export const REFILL = { tokens: TOKENS.refill, price: 4 };
export const HEALS = { most: 20, period: HOUR };
/** What somebody has to do in a war for its reward. */
export const MIN_ACTIONS = 5;
export const DIVISIONS = ['A', 'B', 'C', 'D', 'E'];

const REMEMBERED = 60;
const OFFERED = 10;

const SCORES = {
  points: 0,
  attacks: 0,
  wins: 0,
  losses: 0,
  kills: 0,
  deaths: 0,
  heals: 0,
  refills: 0,
};
export type Score = keyof typeof SCORES;

const isPlayed = ({ isCast }: Player): boolean => !isCast;

/** One member's part in a war. */
export class Fighter {
  readonly score = { ...SCORES };
  readonly tokens: Gauge;
  readonly saved = new Set<Side>();
  offered: Side[] = [];
  collected = false;
  readonly level: number;

  constructor(
    readonly player: Player,
    readonly side: Side,
  ) {
    this.level = player.level;
    this.tokens = new Gauge(side.war.now, TOKENS.most, TOKENS.every, TOKENS.atFirst);
  }

  get actions(): number {
    return this.score.attacks + this.score.heals;
  }
}

/** A battle as one of the two factions tells it. */
export interface Battle {
  with: Side;
  at: number;
  began: boolean;
  won: boolean;
  killed: boolean;
}

/** A faction in a war. */
export class Side {
  readonly fighters = new Map<Player, Fighter>();
  battles: Battle[] = [];
  readonly maxHealth: number;
  respawnsAt = 0;
  private points: number;
  private healsEnd = 0;
  private healed = 0;

  constructor(
    readonly war: War,
    readonly faction: Faction,
    readonly division: number,
  ) {
    this.maxHealth = 600 + 40 * faction.members.size;
    this.points = this.maxHealth;
  }

  /** How this war's lists name the faction. */
  get code(): string {
    return `w${((this.faction.id * 7_919 + this.war.start) % 1_000_003).toString(36)}`;
  }

  get health(): number {
    if (this.isDown && !this.isDead) this.points = this.maxHealth;
    return this.points;
  }

  get isDown(): boolean {
    return this.points === 0;
  }

  get isDead(): boolean {
    return this.war.now() < this.respawnsAt;
  }

  get killReward(): number {
    return 30 + 5 * this.fighters.size;
  }

  total(score: Score): number {
    let sum = 0;
    for (const fighter of this.fighters.values()) sum += fighter.score[score];
    return sum;
  }

  /** How often the faction can be healed until the period is over, and how long that is once it has begun. */
  get heals(): { left: number; seconds: number } {
    const seconds = Math.max(0, this.healsEnd - this.war.now());
    return { left: HEALS.most - (seconds > 0 ? this.healed : 0), seconds };
  }

  gain(points: number): number {
    const before = this.health;
    this.points = Math.min(this.maxHealth, before + Math.floor(points));
    return this.points - before;
  }

  lose(points: number, at: number): number {
    const lost = Math.min(this.health, points);
    this.points -= lost;
    if (this.isDown) this.respawnsAt = at + RESPAWN;
    return lost;
  }

  heal(fighter: Fighter): number {
    const { left, seconds } = this.heals;
    if (seconds === 0) this.healsEnd = this.war.now() + HEALS.period;
    this.healed = HEALS.most - left + 1;
    fighter.tokens.spend(1);
    fighter.score.heals += 1;
    fighter.score.points += 2;
    return this.gain(healOf(fighter.player));
  }

  enter(player: Player): void {
    if (!this.fighters.has(player)) this.fighters.set(player, new Fighter(player, this));
  }

  remember(battle: Battle): void {
    this.battles.unshift(battle);
    this.battles.length = Math.min(this.battles.length, REMEMBERED);
  }
}

/** What a token takes from the others at least, and what it gives back to the own faction. */
export const damageOf = ({ level }: Player): number => 14 + Math.floor(level / 4);
export const healOf = ({ level }: Player): number => 30 + level;

/** Those whom nobody plays are as strong as their level: thousands of their fights are settled at once. */
export const warStrength = (player: Player): Strength =>
  isPlayed(player) ? strengthOf(player) : { attack: 40 + 8 * player.level, defense: 45 + 9 * player.level };

interface Clash {
  won: boolean;
  killed: boolean;
  points: number;
  experience: number;
  /** What the attacker's own faction lost. */
  hurt: number;
}

export class War {
  readonly sides = new Map<Faction, Side>();
  readonly end: number;
  readonly now: () => number;
  private readonly roll: () => number;
  private lived: number;

  constructor(
    private readonly world: World,
    /** Names the war, too. */
    readonly start: number,
  ) {
    this.now = world.now;
    this.end = start + LASTS;
    this.lived = start;
    this.roll = dice(start % 1_000_003);
    for (const faction of world.factions) if (faction.leader.isCast) this.enlist(faction);
  }

  get isActive(): boolean {
    return this.now() >= this.start && this.now() < this.end;
  }

  /** Seconds until it starts, or else ends. */
  get left(): number {
    return Math.max(0, (this.now() < this.start ? this.start : this.end) - this.now());
  }

  get takesMore(): boolean {
    return this.now() < this.start + LATE;
  }

  get participants(): number {
    return [...this.sides.values()].reduce((count, { fighters }) => count + fighters.size, 0);
  }

  side(code?: string): Side | undefined {
    return [...this.sides.values()].find((side) => side.code === code);
  }

  of({ faction }: Player): Side | undefined {
    return faction && this.sides.get(faction);
  }

  fighter(player: Player): Fighter | undefined {
    return this.of(player)?.fighters.get(player);
  }

  /** Whoever comes first brings the whole faction along. */
  join(player: Player): void {
    const side = this.of(player);
    if (side) side.enter(player);
    else this.enlist(player.faction!);
  }

  leave(player: Player): void {
    const side = this.of(player);
    side?.fighters.delete(player);
    if (side?.fighters.size === 0) this.sides.delete(side.faction);
  }

  /** The best first: all of them, or those of a division. */
  ranking(division?: number): Side[] {
    return [...this.sides.values()]
      .filter((side) => division === undefined || side.division === division)
      .map((side) => ({ side, points: side.total('points') }))
      .sort((one, other) => other.points - one.points || one.side.faction.id - other.side.faction.id)
      .map(({ side }) => side);
  }

  rank(side: Side, division?: number): number {
    return this.ranking(division).indexOf(side) + 1;
  }

  /** Whom a member may attack. Some stay on the list until it is refreshed. */
  targets(fighter: Fighter, refresh = false): Side[] {
    if (refresh) fighter.offered = [];
    const offered = fighter.offered.filter((side) => !side.isDead);
    const others = [...this.sides.values()].filter(
      (side) => side !== fighter.side && !side.isDead && !offered.includes(side),
    );
    while (offered.length < OFFERED && others.length > 0) {
      offered.push(...others.splice(Math.floor(this.roll() * others.length), 1));
    }
    fighter.offered = offered;
    return offered;
  }

  /** Somebody attacks a faction, and whoever of it is on watch stands against them. */
  clash(fighter: Fighter, target: Side, tokens: number, at = this.now()): Clash {
    const own = fighter.side;
    const watch = [...target.fighters.values()];
    const defender = oneOf(watch, this.roll)!;
    const won = attackWins(
      this.world,
      { player: fighter.player, strength: warStrength(fighter.player).attack },
      { player: defender.player, strength: warStrength(defender.player).defense },
      this.roll,
    );
    const [winner, loser, beaten] = won ? [fighter, defender, target] : [defender, fighter, own];
    // Whoever stands guard hits back with one hand only.
    const force = tokens * damageOf(winner.player) * (won ? 1 : 0.4);
    const hurt = beaten.lose(Math.ceil(force * (1 + this.roll() / 2)), at);
    const killed = beaten.isDown;
    const points = (won ? 8 * tokens : 0) + (killed ? beaten.killReward : 0);
    fighter.score.attacks += 1;
    winner.score.wins += 1;
    winner.score.points += points;
    loser.score.losses += 1;
    if (killed) {
      winner.score.kills += 1;
      loser.score.deaths += 1;
    }
    own.remember({ with: target, at, began: true, won, killed });
    target.remember({ with: own, at, began: false, won: !won, killed });
    return { won, killed, points: won ? points : 0, experience: won ? 2 * tokens : 0, hurt: won ? 0 : hurt };
  }

  /** Those whom nobody plays keep fighting by themselves, and rest after it. */
  live(): void {
    const until = Math.min(this.now(), this.end);
    while (this.lived + WATCH <= until) {
      this.lived += WATCH;
      const sides = [...this.sides.values()];
      for (const side of sides) {
        for (const fighter of side.fighters.values()) {
          const target = oneOf(sides, this.roll)!;
          if (isPlayed(fighter.player) || target === side) continue;
          this.clash(fighter, target, 1 + Math.floor(this.roll() * 3), this.lived);
        }
      }
      for (const side of sides) side.gain(side.maxHealth / 3);
    }
  }

  /** Now and then, one of those whom nobody plays attacks: a faction that players belong to, if there is one. */
  strikeBack(): void {
    if (!this.isActive || this.roll() > 0.3) return;
    const sides = [...this.sides.values()];
    const played = sides.filter((side) => !side.isDead && [...side.fighters.keys()].some(isPlayed));
    const target = oneOf(played, this.roll);
    // Whoever was attacked last is the first to think of it.
    const enemy = target?.battles.find(({ began, with: { isDead } }) => began && !isDead)?.with;
    const side = enemy ?? oneOf(sides, this.roll)!;
    const avenger = [...side.fighters.values()].find(({ player }) => !isPlayed(player));
    if (target && avenger && side !== target && !side.isDead) this.clash(avenger, target, 2);
  }

  private enlist(faction: Faction): void {
    const stronger = this.world.factions.filter(({ seasonPoints }) => seasonPoints > faction.seasonPoints);
    const division = Math.min(DIVISIONS.length - 1, Math.floor(stronger.length / 8));
    const side = new Side(this, faction, division);
    for (const member of faction.members) side.enter(member);
    this.sides.set(faction, side);
  }
}

/** One war after the other, with a day of peace between them. */
export class FactionWars {
  private running: War;
  private over: War;

  /** The veteran has been in the last war, and can collect what it brought. */
  constructor(
    private readonly world: World,
    veteran: Player,
  ) {
    this.running = new War(world, world.now() + FIRST_STARTS_IN);
    this.over = new War(world, this.running.start - PAUSE - LASTS);
    this.over.join(veteran);
    this.over.live();
    const fighter = this.over.fighter(veteran)!;
    for (let hour = 1; hour < LASTS / HOUR; hour += 2) {
      const [target] = this.over.targets(fighter, true);
      this.over.clash(fighter, target!, 2, this.over.start + hour * HOUR);
    }
  }

  /** The one that runs, or else comes next. */
  get current(): War {
    this.catchUp();
    return this.running;
  }

  get last(): War {
    this.catchUp();
    return this.over;
  }

  /** A war by the stamp that names it. */
  named(stamp?: string): War | undefined {
    return [this.current, this.last].find((war) => String(war.start) === stamp);
  }

  /** Time passes until shortly before the next war begins. */
  nearStart(): void {
    const { start, end } = this.current;
    const next = this.world.now() < start ? start : end + PAUSE;
    this.passUntil(next);
  }

  nearEnd(): void {
    this.passUntil(this.current.end);
  }

  private passUntil(moment: number): void {
    this.world.skip(Math.max(0, moment - this.world.now() - SHORTLY));
  }

  private catchUp(): void {
    this.running.live();
    while (this.running.end <= this.world.now()) {
      this.over = this.running;
      this.running = new War(this.world, this.over.end + PAUSE);
      this.running.live();
    }
  }
}
