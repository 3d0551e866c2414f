import type { Player } from './player';

export interface Property {
  id: string;
  name: string;
  cost: number;
  income: number;
}

export interface Item {
  id: string;
  name: string;
  type: 'weapon' | 'armor' | 'vehicle';
  attack: number;
  defense: number;
  cost: number;
  /** What it takes by the hour. */
  upkeep?: number;
}

export const properties: Property[] = [
  { id: '1', name: 'Weapons Depot', cost: 4_000, income: 120 },
  { id: '2', name: 'Water Tower', cost: 15_000, income: 400 },
  { id: '3', name: 'Radio Tower', cost: 52_000, income: 1_250 },
];

export const items: Item[] = [
  { id: '1', name: 'Crowbar', type: 'weapon', attack: 4, defense: 1, cost: 600 },
  { id: '2', name: 'Crossbow', type: 'weapon', attack: 9, defense: 2, cost: 2_400 },
  { id: '3', name: 'Riot Shield', type: 'armor', attack: 1, defense: 8, cost: 2_100 },
  { id: '4', name: 'Kevlar Vest', type: 'armor', attack: 2, defense: 12, cost: 6_500 },
  { id: '5', name: 'Jeep', type: 'vehicle', attack: 6, defense: 10, cost: 9_000, upkeep: 20 },
];

/** Things that nobody sells: only outbreaks bring them. */
export const finds: Item[] = [
  { id: '21', name: 'Bolt Cutter', type: 'weapon', attack: 6, defense: 1, cost: 0 },
  { id: '22', name: 'Gas Mask', type: 'armor', attack: 0, defense: 9, cost: 0 },
  { id: '23', name: 'Flashlight', type: 'weapon', attack: 8, defense: 3, cost: 0 },
];

const gear = [...items, ...finds];

export const itemBy = (id: string): Item => gear.find((item) => item.id === id)!;

/** Things are drawn after their names. */
export const pictureOf = ({ name }: { name: string }): string =>
  `inventory/${name.toLowerCase().replace(' ', '_')}.png`;

const total = <T extends { id: string }>(all: T[], owned: Map<string, number>, worth: (one: T) => number) =>
  all.reduce((sum, one) => sum + worth(one) * (owned.get(one.id) ?? 0), 0);

export const incomeOf = (player: Player): number =>
  total(properties, player.properties, ({ income }) => income);

export const upkeepOf = (player: Player): number =>
  player.hired * 40 + total(items, player.items, ({ upkeep = 0 }) => upkeep);

/** Properties pay by the full hour, less what the hired squad and the vehicles cost. */
export function payIncome(player: Player, now: number): void {
  const hours = Math.floor((now - player.paidUntil) / 3600);
  player.paidUntil += hours * 3600;
  player.cash += hours * Math.max(0, incomeOf(player) - upkeepOf(player));
}

/** What the player's own hands and all their items bring into a fight. */
export const strengthOf = (player: Player): { attack: number; defense: number } => ({
  attack: player.attack + total(gear, player.items, ({ attack }) => attack),
  defense: player.defense + total(gear, player.items, ({ defense }) => defense),
});

export const countOf = (player: Player, type: Item['type']): number =>
  total(gear, player.items, (item) => (item.type === type ? 1 : 0));
