/*
 * Keeps a player's loot cases as counts under string keys and turns an opened one into energy and
 * items. `caseOf` reads a key into the type, level and figures that `openCase` needs, which then
 * draws the cards, books them to the player and records the result. `openCase` leaves the count
 * alone, so `takeCase` has to come first.
 */
import type { Rarity } from '../../src/contract/loot';
import { own } from '../own';
import { addTo } from './counts';
import { oneOf } from './dice';
import { finds, type Item, items } from './goods';
import type { Player } from './player';
import type { World } from './world';

/** What loot cases can hold, and what it takes to make a better one of them. */
export const CASES = {
  relief: { name: 'Relief Loot Case', image: 'relief_case.png', upgrade: 8, cards: 2 },
  siege: { name: 'Siege Loot Case', image: 'siege_case.png', upgrade: 15, cards: 3 },
} as const;
export type Case = keyof typeof CASES;

/** The second level has a key of its own: `relief_up`. */
const UP = '_up';

/** An item or energy. */
export type Card = { rarity: Rarity } & (
  | { item: Item; energy?: undefined }
  | { energy: number; item?: undefined }
);

export interface OpenedCase {
  type: Case;
  level: number;
  cards: Card[];
  at: number;
}

/**
 * 'siege_up' gives type 'siege' with `cards` 3 at level 2, while plain 'siege' gives the same at
 * level 1.
 */
export const caseOf = (key: string | undefined) => {
  const type = key?.replace(UP, '') as Case;
  const kind = own(CASES, type);
  return kind && { type, ...kind, level: key!.endsWith(UP) ? 2 : 1 };
};

export function giveCase(player: Player, key: string, count = 1): void {
  addTo(player.cases, key, count);
}

export const caseCount = (player: Player): number =>
  [...player.cases.values()].reduce((sum, count) => sum + count, 0);

/**
 * The last one removes the key, so no zero count stays behind. With none left it changes nothing
 * and returns false.
 */
export function takeCase(player: Player, key: string): boolean {
  const count = player.cases.get(key) ?? 0;
  if (count === 0) return false;
  if (count === 1) player.cases.delete(key);
  else player.cases.set(key, count - 1);
  return true;
}

export const upgradedKey = (key: string): string => key + UP;

/**
 * The bounds themselves belong to the lower rarity: a worth of 24 is still rare, 25 is epic.
 */
const rarityOf = ({ attack, defense }: Item): Rarity => {
  const worth = attack + defense;
  return worth > 24 ? 'epic' : worth > 12 ? 'rare' : worth > 8 ? 'uncommon' : 'common';
};

/** Opens one that was taken: a better case holds more. */
export function openCase(
  world: World,
  player: Player,
  { type, level, cards }: NonNullable<ReturnType<typeof caseOf>>,
) {
  // Goods without a level count as level 1, and the reach ends ten levels above the player's own.
  const worthy = [...items, ...finds].filter(({ level = 1 }) => level <= player.level + 10);
  // A siege case of level 2 holds 3 + 2 = 5 cards: 20 energy first, then four items, which may
  // repeat.
  const drawn = Array.from({ length: cards + 2 * (level - 1) }, (_, index): Card => {
    if (index === 0) return { energy: 10 * level, rarity: 'common' };
    const item = oneOf(worthy, world.random)!;
    return { item, rarity: rarityOf(item) };
  });
  for (const { item, energy } of drawn) {
    if (item) addTo(player.items, item.id);
    if (energy) player.energy.gain(energy);
  }
  const opened: OpenedCase = { type, level, cards: drawn, at: player.now() };
  player.openedCases.unshift(opened);
  return opened;
}
