import { oneOf } from '../world/dice';

/** What people carry in a match; all of it stays behind when the match is over. */

export type GearType = 'weapon' | 'armor';

export interface Gear {
  id: string;
  type: GearType;
  name: string;
  /** How hard it hits, or how much it holds back. */
  strength: number;
  /** Bronze, silver, gold. */
  quality: 1 | 2 | 3;
  /** In percent; at 0 it is broken, and does nothing. */
  durability: number;
}

type Kind = Omit<Gear, 'id' | 'durability'>;

const kind = (type: GearType, name: string, strength: number, quality: Gear['quality']): Kind => ({
  type,
  name,
  strength,
  quality,
});

const KINDS: Kind[] = [
  kind('weapon', 'Crowbar', 12, 1),
  kind('weapon', 'Bolt Cutter', 14, 1),
  kind('weapon', 'Fire Axe', 18, 2),
  kind('weapon', 'Crossbow', 21, 2),
  kind('weapon', 'Chainsaw', 27, 3),
  kind('armor', 'Light Helm', 4, 1),
  kind('armor', 'Riot Shield', 7, 1),
  kind('armor', 'Kevlar Vest', 10, 2),
  kind('armor', 'Trench Body Armor', 15, 3),
];

export const VEHICLES = [
  { name: 'Scooter', seconds: 8 },
  { name: 'Jeep', seconds: 12 },
];

let made = 0;

const make = (from: Kind): Gear => ({ ...from, id: `g${++made}`, durability: 100 });

/** What everybody begins with. */
export const firstGear = (): Gear[] => [make(KINDS[0]!), make(KINDS[1]!), make(KINDS[5]!), make(KINDS[6]!)];

/** Better things are rarer. */
export function findGear(random: () => number): Gear {
  const found = oneOf(KINDS, random)!;
  const again = oneOf(KINDS, random)!;
  return make(found.quality < again.quality ? found : again);
}
