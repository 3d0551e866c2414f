/*
 * Plays one match in its own time. `pass` moves that time, lets the cast act and hangs piñatas,
 * while the guests' deeds arrive as calls in between. Both kinds of blow meet in `hit`, which
 * calls `kill` when health reaches 0; ranks are given from the bottom up until one fighter is left
 * with rank 1. Whoever is altered is put into `changed`, and `report` tells the guests and empties
 * it, so a change that isn't added there goes unheard.
 */
import { oneOf } from '../world/dice';
import type { Player } from '../world/player';
import { Fighter, type Loot } from './fighter';
import { findGear } from './gear';

/** In milliseconds. */
const GATHERING = 6_000;
/**
 * Counted from the end of a run: with a vehicle of 8 seconds, the next run can start 38 seconds
 * after the last.
 */
const RESTING = 30_000;
const PINATA_EVERY = 12_000;
/** Whoever strikes nobody for so long is looked for, with this part of the others' blows. */
const PATIENCE = 25_000;
const HUNT = 0.18;

const SIZE = 100;
const GUEST_HEALTH = 280;
const RUN = 25;
const MEDKIT = 120;
export const MOST_MEDKITS = 5;
export const MOST_BOOSTS = 3;

export type Entry = { kind: 'fp'; pool: number } | { kind: 'stamina'; stakes: Map<Player, number> };

interface Options {
  id: string;
  guests: Player[];
  /** Who fills the places that nobody took. */
  others: Player[];
  entry: Entry;
  /**
   * The match takes all its chances from here, so a seeded source makes its course repeatable.
   */
  random: () => number;
  witness: Witness;
}

/** Hears what guests are told. */
export interface Witness {
  /** Words for one of them. */
  say(guest: Fighter, words: string): void;
  /** They, and others, aren't as they were. With the first word after the gathering comes the prize pool. */
  changed(guest: Fighter, news: { self: boolean; others: Fighter[]; begins: boolean }): void;
  killed(guest: Fighter, target: Fighter, loot: Loot): void;
  /** One less. */
  fell(guest: Fighter): void;
  /** Their match is over: they died, or nobody else is left. */
  finished(fighter: Fighter): void;
}

/** One match, from the gathering to the last one who stands. It knows no clock: `pass` lets its time go on. */
export class Match {
  /** In milliseconds; below 0 nobody may fight yet. */
  time = -GATHERING;
  readonly fighters: Fighter[];
  pinatas: Fighter[] = [];
  /**
   * The first hangs at 6 seconds, the next at 18 and 30.
   */
  private nextPinata = PINATA_EVERY / 2;
  /**
   * A set, so that somebody hit twice before a report is told of once.
   */
  private changed = new Set<Fighter>();

  constructor(private readonly options: Options) {
    const { guests, others, random } = options;
    // Numbers run on from the guests to the cast, which keeps ids unique. The cast gets 60 to 109
    // health against a guest's 280.
    this.fighters = [
      ...guests.map((who, index) => new Fighter(index + 1, GUEST_HEALTH, who, true)),
      ...others
        .slice(0, SIZE - guests.length)
        .map((who, index) => new Fighter(guests.length + index + 1, 60 + Math.floor(random() * 50), who)),
    ];
  }

  get id(): string {
    return this.options.id;
  }

  get entry(): Entry {
    return this.options.entry;
  }

  get alive(): Fighter[] {
    return this.fighters.filter(({ lives }) => lives);
  }

  private get winner(): Fighter | undefined {
    return this.fighters.find(({ rank }) => rank === 1);
  }

  get isOver(): boolean {
    return Boolean(this.winner);
  }

  /** In milliseconds. */
  get overFor(): number {
    // Time still passes after the end, though nothing else does, and the winner's `lived` marks
    // the moment it ended.
    return this.winner ? this.time - this.winner.lived : 0;
  }

  isEvading(fighter: Fighter): boolean {
    // Without the 0, everybody would seem to evade during the gathering, since an `evadesUntil` of
    // 0 lies above a negative time.
    return fighter.evadesUntil > Math.max(0, this.time);
  }

  /** Lets time go on: the others act, and each guest hears what has changed. */
  pass(milliseconds: number): void {
    // Read before time moves, so it is true at a report only in the step that crosses 0.
    const gathers = this.time < 0;
    this.time += milliseconds;
    if (this.time < 0 || this.isOver) return;
    for (const fighter of [...this.fighters, ...this.pinatas]) {
      const { evadesUntil } = fighter;
      // The window is one step wide, so the end of a run is noticed once: with steps of 100, an
      // end at 7,950 is caught at 8,000.
      if (evadesUntil > 0 && evadesUntil <= this.time && evadesUntil > this.time - milliseconds) {
        this.changed.add(fighter);
      }
    }
    this.act(milliseconds);
    if (this.time >= this.nextPinata) this.hangPinata();
    this.report(gathers);
  }

  attack(from: Fighter, targetId: unknown): void {
    // The id comes from a client and may be anything; what equals no fighter's id finds nobody.
    const target = [...this.fighters, ...this.pinatas].find(({ id }) => id === targetId);
    if (this.time < 0 || !from.lives || !target?.lives || target === from) return;
    if (this.isEvading(target)) {
      this.say(from, `Morvaine ${target.number} is out of reach`);
      return;
    }
    this.hit(from, target);
    const { random } = this.options;
    // Only the cast strikes back by chance; guests decide for themselves.
    if (target.lives && target.who && !target.isGuest && random() < 0.3) this.hit(target, from);
    this.report();
  }

  run(fighter: Fighter): void {
    // `restsUntil` lies beyond the end of a run, so this one check also stops a second run during
    // the first.
    if (this.time < 0 || !fighter.lives || fighter.restsUntil > this.time) return;
    if (fighter.vitality < RUN) {
      this.say(fighter, 'Too tired to run');
      return;
    }
    fighter.vitality -= RUN;
    fighter.evadesUntil = this.time + 1000 * fighter.vehicle.seconds;
    fighter.restsUntil = fighter.evadesUntil + RESTING;
    this.change(fighter);
  }

  useMedkit(fighter: Fighter): void {
    if (!fighter.lives || fighter.medkits === 0 || fighter.health === fighter.maxHealth) return;
    fighter.medkits -= 1;
    fighter.health = Math.min(fighter.maxHealth, fighter.health + MEDKIT);
    this.change(fighter);
  }

  useBoost(fighter: Fighter): void {
    if (!fighter.lives || fighter.boosts === 0 || fighter.vitality === 100) return;
    fighter.boosts -= 1;
    fighter.vitality = 100;
    this.change(fighter);
  }

  /** Something about one fighter is new. */
  change(fighter: Fighter): void {
    this.changed.add(fighter);
    this.report();
  }

  say(fighter: Fighter, message: string): void {
    this.options.witness.say(fighter, message);
  }

  /** The best of the guests who still stand has won. */
  end(): void {
    // A match ended while it gathers would otherwise give a negative `lived`.
    this.time = Math.max(0, this.time);
    const ranking = this.alive.sort(
      (one, other) => Number(other.isGuest) - Number(one.isGuest) || other.kills - one.kills,
    );
    // Those who fell earlier hold the ranks below, so the survivors fill 1 up to their number
    // without a gap.
    for (const [index, fighter] of ranking.entries()) {
      Object.assign(fighter, { rank: index + 1, lived: this.time, health: index > 0 ? 0 : fighter.health });
      this.changed.add(fighter);
    }
    const { witness } = this.options;
    for (const guest of this.guests()) witness.fell(guest);
    this.report();
    for (const fighter of ranking.reverse()) witness.finished(fighter);
  }

  /** A state of the player's run: 1 out of reach, 2 resting, 0 ready. */
  evading(fighter: Fighter): { state: number; timeRemaining: number } {
    if (this.isEvading(fighter)) return { state: 1, timeRemaining: fighter.evadesUntil - this.time };
    const rest = fighter.restsUntil - Math.max(0, this.time);
    return rest > 0 ? { state: 2, timeRemaining: rest } : { state: 0, timeRemaining: 0 };
  }

  /** The fewer are left, the sooner they meet. */
  private act(milliseconds: number): void {
    const { random } = this.options;
    const alive = this.alive;
    // The average wait between one fighter's deeds: 9,000 milliseconds with a hundred alive, 2,630
    // with two.
    const pace = 2_500 + 65 * alive.length;
    for (const fighter of alive) {
      // The list was made before the loop, so somebody in it may have fallen to an earlier blow of
      // this same step.
      if (fighter.isGuest || !fighter.lives || random() > milliseconds / pace) continue;
      if (fighter.health < 30 && fighter.restsUntil <= this.time && random() < 0.4) {
        fighter.evadesUntil = this.time + 5_000;
        fighter.restsUntil = fighter.evadesUntil + RESTING;
        this.changed.add(fighter);
        continue;
      }
      // A set keeps its order of insertion, so this is the latest one to have struck.
      const foe = [...fighter.foes].at(-1);
      const hidden = alive.filter(({ isGuest, struckAt }) => isGuest && this.time - struckAt > PATIENCE);
      const prey = hidden.length > 0 && random() < HUNT ? hidden : alive;
      const target = foe && random() < 0.5 ? foe : oneOf(prey, random);
      // A choice that can't be hit, be it themselves, the dead or a runner, costs the turn; no
      // other is sought.
      if (target && target !== fighter && target.lives && !this.isEvading(target)) this.hit(fighter, target);
    }
  }

  private hit(from: Fighter, target: Fighter): void {
    const luck = 0.7 + 0.6 * this.options.random();
    // The others learn as they go: nobody wins by waiting.
    const skill = from.isGuest ? 1 : 1 + this.time / 60_000;
    const armor = 12 + target.strength('armor');
    // With weapon 12, luck 1 and skill 1 against armor of strength 4, it is 12 * 12 / 16, so 9.
    const damage = Math.ceil((from.strength('weapon') * luck * skill * 12) / armor);
    const dealt = Math.min(target.health, damage);
    target.health -= dealt;
    // Adding a member that is already there wouldn't move it, so it is removed first to come last.
    target.foes.delete(from);
    if (from.who) target.foes.add(from);
    from.struckAt = this.time;
    // Whoever strikes can be found.
    from.evadesUntil = Math.min(from.evadesUntil, this.time);
    // Gear wears for guests only, after its strength has counted; at 2 a blow, a new weapon lasts
    // 50.
    if (from.isGuest) from.wear('weapon');
    if (target.isGuest) target.wear('armor');
    const name = target.who ? `Morvaine ${target.number}` : 'the piñata';
    if (from.isGuest) this.say(from, `You dealt ${dealt} damage to ${name}`);
    if (target.isGuest) this.say(target, `Morvaine ${from.number} hit you for ${dealt}`);
    for (const one of [from, target]) this.changed.add(one);
    if (!target.lives) this.kill(target, from);
  }

  private kill(target: Fighter, killer: Fighter): void {
    const { witness } = this.options;
    target.health = 0;
    this.changed.add(target);
    const loot = this.lootOf(target);
    killer.take(loot);
    if (killer.isGuest) witness.killed(killer, target, loot);
    // Piñatas take no rank and end nothing; the report is left to whoever called for the blow.
    if (!target.who) {
      killer.pinatas += 1;
      return;
    }
    killer.kills += 1;
    target.killer = killer;
    const alive = this.alive;
    // The target no longer counts as alive, so the first of a hundred to fall sees 99 left and
    // gets rank 100.
    target.rank = alive.length + 1;
    target.lived = this.time;
    for (const guest of this.guests()) witness.fell(guest);
    if (alive.length === 1) Object.assign(alive[0]!, { rank: 1, lived: this.time });
    // Guests get the last state before they hear that it is over.
    this.report();
    for (const one of alive.length === 1 ? [target, alive[0]!] : [target]) witness.finished(one);
  }

  private lootOf({ who }: Fighter): Loot {
    const { random } = this.options;
    // A piñata has nobody behind it and doubles each chance: 60 percent for an item, 20 for a
    // medkit, 16 for a case.
    const chance = (part: number) => (random() < (who ? part : 2 * part) ? 1 : 0);
    return {
      items: chance(0.3) ? [findGear(random)] : [],
      medkits: chance(0.1),
      cases: chance(0.08),
    };
  }

  private hangPinata(): void {
    this.nextPinata += PINATA_EVERY;
    // Its number is the second it was hung at, which differs each time; the `p` in its id keeps it
    // apart from fighters.
    const pinata = new Fighter(Math.round(this.time / 1000), 40);
    this.pinatas = [...this.pinatas.filter(({ lives }) => lives), pinata];
    this.changed.add(pinata);
  }

  private guests(): Fighter[] {
    return this.fighters.filter(({ isGuest, hasLeft }) => isGuest && !hasLeft);
  }

  /** Each guest hears of themselves apart from the others. */
  private report(begins = false): void {
    const changed = [...this.changed];
    this.changed.clear();
    if (changed.length === 0 && !begins) return;
    for (const guest of this.guests()) {
      const others = changed.filter((one) => one !== guest);
      // If leaving the guest out made the list shorter, the guest was in it.
      this.options.witness.changed(guest, { self: others.length < changed.length, others, begins });
    }
  }
}
