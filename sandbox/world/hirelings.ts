import type { Strength } from './goods';
import type { Player } from './player';
import { worthAt } from './upgrades';

/** Somebody who fights for pay. */
export interface Hireling {
  id: number;
  kind: HirelingKind;
  level: number;
  since: number;
}

interface HirelingKind {
  id: string;
  name: string;
  attack: number;
  defense: number;
  /** In credits. */
  price: number;
  rarity: string;
  /** What the whole top squad gains with them, in percent. */
  bonus?: Partial<Strength>;
}

export const hirelingKinds: HirelingKind[] = [
  { id: '1', name: 'Night Watch', attack: 9, defense: 14, price: 10, rarity: 'common' },
  { id: '2', name: 'Sharpshooter', attack: 24, defense: 8, price: 16, rarity: 'uncommon' },
  { id: '3', name: 'Riot Sergeant', attack: 12, defense: 27, price: 18, rarity: 'uncommon' },
  {
    id: '4',
    name: 'Demolition Chief',
    attack: 46,
    defense: 22,
    price: 35,
    rarity: 'rare',
    bonus: { attack: 5 },
  },
  {
    id: '5',
    name: 'Field Commander',
    attack: 38,
    defense: 52,
    price: 45,
    rarity: 'epic',
    bonus: { attack: 4, defense: 8 },
  },
];

const HIGHEST_LEVEL = 5;

export function hire(player: Player, kind: HirelingKind, id: number): void {
  player.hirelings.push({ id, kind, level: 1, since: player.now() });
}

export const hirelingStrength = ({ kind, level }: Hireling): Strength => ({
  attack: worthAt(kind.attack, level),
  defense: worthAt(kind.defense, level),
});

/** What the next level costs and brings; undefined for those who have learned it all. */
export function training(hireling: Hireling): (Strength & { cost: number }) | undefined {
  const { kind, level } = hireling;
  if (level === HIGHEST_LEVEL) return undefined;
  const now = hirelingStrength(hireling);
  const next = hirelingStrength({ ...hireling, level: level + 1 });
  return {
    cost: Math.ceil(kind.price / 2) * level,
    attack: next.attack - now.attack,
    defense: next.defense - now.defense,
  };
}

const LEVELS_PER_PLACE = 10;

/** How many hired ones come along into a fight; the others stay in support. */
export const fightingPlaces = ({ level }: Player): number => 2 + Math.floor(level / LEVELS_PER_PLACE);

/** The level that makes room for one more. */
export const nextPlaceAt = ({ level }: Player): number =>
  (Math.floor(level / LEVELS_PER_PLACE) + 1) * LEVELS_PER_PLACE;

/** Who comes along, the strongest first. Those in the top squad fight there. */
export const hiredSquad = (player: Player, by: keyof Strength): Hireling[] =>
  player.hirelings
    .filter((hireling) => !player.top.has(hireling))
    .sort((a, b) => hirelingStrength(b)[by] - hirelingStrength(a)[by])
    .slice(0, fightingPlaces(player));

export const hiredStrength = (player: Player): Strength => {
  const sum = (by: keyof Strength) =>
    hiredSquad(player, by).reduce((points, hireling) => points + hirelingStrength(hireling)[by], 0);
  return { attack: sum('attack'), defense: sum('defense') };
};
