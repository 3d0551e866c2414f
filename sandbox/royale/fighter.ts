import type { Player } from '../world/player';
import { firstGear, type Gear, type GearType, VEHICLES } from './gear';

export const BAG = 4;
const WORKING = 1;

export interface Loot {
  items: Gear[];
  medkits: number;
  cases: number;
}

/** Somebody in a match: a player, one of the cast, or a thing to smash. */
export class Fighter {
  health: number;
  vitality = 100;
  medkits = 2;
  boosts = 1;
  medkitsBought = 0;
  cases = 0;
  kills = 0;
  pinatas = 0;
  readonly bags: Record<GearType, Gear[]> = { weapon: [], armor: [] };
  readonly held: Partial<Record<GearType, Gear>> = {};
  /** In the match's own time, in milliseconds. */
  evadesUntil = 0;
  restsUntil = 0;
  struckAt = 0;
  /** Whoever has hit this one, the last at the end. */
  readonly foes = new Set<Fighter>();
  killer?: Fighter;
  rank = 0;
  /** How long they lived, in milliseconds. */
  lived = 0;
  /** Things that are paid for, and wait until the player's line says so. */
  owed: (() => void)[] = [];
  /** The credential of their line. */
  sr = '';
  hasLeft = false;

  constructor(
    readonly number: number,
    readonly maxHealth: number,
    /** None for a piñata. */
    readonly who?: Player,
    /** Plays by a client of their own. */
    readonly isGuest = false,
  ) {
    this.health = maxHealth;
    if (!who) return;
    const [weapon, spare, armor, shield] = firstGear();
    Object.assign(this.held, { weapon, armor });
    this.bags.weapon.push(spare!);
    this.bags.armor.push(shield!);
  }

  get id(): string {
    return `${this.who ? 'f' : 'p'}${this.number}`;
  }

  get vehicle() {
    return VEHICLES[this.number % VEHICLES.length]!;
  }

  get lives(): boolean {
    return this.health > 0;
  }

  get isPinata(): boolean {
    return !this.who;
  }

  strength(type: GearType): number {
    const { strength = 0, durability = 0 } = this.held[type] ?? {};
    return durability > 0 ? strength : WORKING;
  }

  wear(type: GearType): void {
    const item = this.held[type];
    if (item) item.durability = Math.max(0, item.durability - 2);
  }

  /** What is taken in hand changes places with what was there. */
  equip(id: string): void {
    for (const type of ['weapon', 'armor'] as const) {
      const bag = this.bags[type];
      const place = bag.findIndex((item) => item.id === id);
      if (place < 0) continue;
      const before = this.held[type];
      this.held[type] = bag[place]!;
      bag.splice(place, 1, ...(before ? [before] : []));
    }
  }

  /** What finds no room stays on the ground. */
  take({ items, medkits, cases }: Loot): void {
    for (const item of items) if (this.bags[item.type].length < BAG) this.bags[item.type].push(item);
    this.medkits += medkits;
    this.cases += cases;
  }

  find(id: string): Gear | undefined {
    return [...Object.values(this.held), ...this.bags.weapon, ...this.bags.armor].find(
      (item) => item.id === id,
    );
  }
}
