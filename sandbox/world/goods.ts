import { hiredStrength } from './hirelings';
import { keepsakes } from './loyalty';
import type { Player } from './player';
import { topStrength } from './squad';
import { HOUR } from './time';
import { levelOf, type PartKind, type Upgradable, worthAt } from './upgrades';

export interface Property {
  id: string;
  /** The location that it stands in. */
  place: string;
  name: string;
  cost: number;
  income: number;
}

export interface Item {
  id: string;
  name: string;
  type: Exclude<PartKind, 'land'>;
  attack: number;
  defense: number;
  /** In cash; 0 for what cash can't buy. */
  cost: number;
  /** Its price in credits, where it has one. */
  credits?: number;
  /** What it takes by the hour. */
  upkeep?: number;
  /** From when on it is sold to somebody. */
  level?: number;
}

export const properties: Property[] = [
  { id: '1', place: '1', name: 'Weapons Depot', cost: 1_500, income: 120 },
  { id: '4', place: '1', name: 'Greenhouse', cost: 6_000, income: 210 },
  { id: '5', place: '1', name: 'Gas Pump', cost: 9_500, income: 300 },
  { id: '2', place: '2', name: 'Water Tower', cost: 15_000, income: 400 },
  { id: '6', place: '2', name: 'Warehouse', cost: 24_000, income: 610 },
  { id: '3', place: '3', name: 'Radio Tower', cost: 52_000, income: 1_250 },
  { id: '7', place: '3', name: 'Bunker', cost: 78_000, income: 1_700 },
  { id: '8', place: '3', name: 'Factory', cost: 160_000, income: 3_200 },
  { id: '9', place: '4', name: 'Hospital', cost: 240_000, income: 4_400 },
];

export const items: Item[] = [
  { id: '1', name: 'Crowbar', type: 'weapon', attack: 4, defense: 1, cost: 600 },
  { id: '2', name: 'Crossbow', type: 'weapon', attack: 9, defense: 2, cost: 2_400 },
  { id: '3', name: 'Riot Shield', type: 'armor', attack: 1, defense: 8, cost: 2_100 },
  { id: '4', name: 'Kevlar Vest', type: 'armor', attack: 2, defense: 12, cost: 6_500 },
  { id: '10', name: 'Scooter', type: 'vehicle', attack: 2, defense: 5, cost: 0, credits: 5 },
  { id: '5', name: 'Jeep', type: 'vehicle', attack: 6, defense: 10, cost: 9_000, upkeep: 20 },
  { id: '6', name: 'Fire Axe', type: 'weapon', attack: 12, defense: 2, cost: 4_800, level: 10 },
  { id: '7', name: 'Machine Gun', type: 'weapon', attack: 24, defense: 3, cost: 19_000, level: 32 },
  { id: '8', name: 'Light Helm', type: 'armor', attack: 0, defense: 4, cost: 900 },
  { id: '9', name: 'Trench Body Armor', type: 'armor', attack: 3, defense: 22, cost: 21_000, level: 35 },
  {
    id: '11',
    name: 'Tow Truck',
    type: 'vehicle',
    attack: 9,
    defense: 14,
    cost: 18_000,
    upkeep: 45,
    level: 12,
  },
  { id: '12', name: 'APC', type: 'vehicle', attack: 20, defense: 34, cost: 64_000, upkeep: 160, level: 40 },
  { id: '13', name: 'Molotov', type: 'consumable', attack: 3, defense: 0, cost: 250 },
  { id: '14', name: 'Grenade', type: 'consumable', attack: 7, defense: 0, cost: 900, level: 6 },
];

/** Things that nobody sells: only outbreaks bring them. */
export const finds: Item[] = [
  { id: '21', name: 'Bolt Cutter', type: 'weapon', attack: 6, defense: 1, cost: 0 },
  { id: '22', name: 'Gas Mask', type: 'armor', attack: 0, defense: 9, cost: 0 },
  { id: '23', name: 'Flashlight', type: 'weapon', attack: 8, defense: 3, cost: 0 },
];

/** Rare things that the shop's first page offers for credits. */
export const rarities: Item[] = [
  { id: '31', name: 'Battle Tank', type: 'vehicle', attack: 38, defense: 52, cost: 0 },
  { id: '32', name: 'Sentry Gun', type: 'weapon', attack: 34, defense: 12, cost: 0 },
  { id: '33', name: 'Chainsaw', type: 'weapon', attack: 27, defense: 2, cost: 0 },
  { id: '34', name: 'Military Ambulance', type: 'vehicle', attack: 6, defense: 31, cost: 0 },
];

const gear = [...items, ...finds, ...rarities, ...keepsakes];

export const findItem = (id: string | undefined): Item | undefined => gear.find((item) => item.id === id);
export const itemBy = (id: string): Item => findItem(id)!;

/** What the player can look at: all that is sold, and what else they have. */
export const inventoryOf = (player: Player): Item[] =>
  gear.filter((item) => items.includes(item) || player.items.get(item.id));

/** Things are drawn after their names. */
export const pictureOf = ({ name }: { name: string }): string =>
  `inventory/${name.toLowerCase().replaceAll(' ', '_')}.png`;

export const landGoods = ({ id, cost }: Property): Upgradable => ({ key: `land/${id}`, parts: 'land', cost });

export const itemGoods = ({ id, type, cost }: Item): Upgradable => ({ key: `item/${id}`, parts: type, cost });

const total = <T extends { id: string }>(all: T[], owned: Map<string, number>, worth: (one: T) => number) =>
  all.reduce((sum, one) => sum + worth(one) * (owned.get(one.id) ?? 0), 0);

/** What one of them pays by the hour. */
export const incomeFrom = (player: Player, land: Property): number =>
  worthAt(land.income, levelOf(player, landGoods(land).key));

export const incomeOf = (player: Player): number =>
  total(properties, player.properties, (land) => incomeFrom(player, land));

export const upkeepOf = (player: Player): number =>
  player.hired * 40 + total(items, player.items, ({ upkeep = 0 }) => upkeep);

/** What is left of an hour's income once the hired squad and the vehicles are paid. */
export const profitOf = (player: Player): number => Math.max(0, incomeOf(player) - upkeepOf(player));

/** By the full hour. */
export function payIncome(player: Player, now: number): void {
  const hours = Math.floor((now - player.paidUntil) / HOUR);
  player.paidUntil += hours * HOUR;
  player.cash += hours * profitOf(player);
}

export interface Strength {
  attack: number;
  defense: number;
}

export function strengthFrom(player: Player, item: Item): Strength {
  const level = levelOf(player, itemGoods(item).key);
  return { attack: worthAt(item.attack, level), defense: worthAt(item.defense, level) };
}

const sum = (all: Strength[]): Strength => ({
  attack: all.reduce((points, { attack }) => points + attack, 0),
  defense: all.reduce((points, { defense }) => points + defense, 0),
});

/** What is armed in one of the three loadouts: the one in use unless another is named. */
export const armedItems = (player: Player, loadout = player.loadout): Item[] =>
  player.loadouts[loadout]!.flatMap((id) => findItem(id) ?? []);

/** What things add in the player's own hands. */
export const strengthIn = (player: Player, held: Item[]): Strength =>
  sum(held.map((item) => strengthFrom(player, item)));

/** The player's own hands, with what they hold themselves. */
export const armedStrength = (player: Player): Strength =>
  sum([player, strengthIn(player, armedItems(player))]);

/** Everybody in the squad carries one thing of each kind: the best of what the player doesn't hold themselves. */
function carriedStrength(player: Player, armed: Item[]): Strength {
  const worth = (item: Item) => {
    const { attack, defense } = strengthFrom(player, item);
    return attack + defense;
  };
  const free = new Map<string, number>();
  const carried = gear
    .filter(({ id }) => player.items.get(id))
    .sort((a, b) => worth(b) - worth(a))
    .map((item) => {
      const hands = free.get(item.type) ?? player.allies.length + player.hired;
      const count = Math.min(hands, player.items.get(item.id)! - Number(armed.includes(item)));
      free.set(item.type, hands - count);
      const { attack, defense } = strengthFrom(player, item);
      return { attack: attack * count, defense: defense * count };
    });
  return sum(carried);
}

/** The squad, with what it carries. */
export const squadStrength = (player: Player, armed = armedItems(player)): Strength =>
  sum([topStrength(player), hiredStrength(player), carriedStrength(player, armed)]);

/** What they bring into a fight: themselves as they are armed, and their squad. */
export function strengthOf(player: Player, loadout?: number): Strength {
  const armed = armedItems(player, loadout);
  return sum([player, strengthIn(player, armed), squadStrength(player, armed)]);
}

export const countOf = (player: Player, type: Item['type']): number =>
  total(gear, player.items, (item) => (item.type === type ? 1 : 0));
