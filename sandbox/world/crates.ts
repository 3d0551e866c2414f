/*
 * Opens crates by chance and hands over what they hold. For each crate `draw` picks a rarity by
 * the odds of its tier and then an item of that rarity. `openCrates` adds the items to the
 * player's and puts one record for the whole purchase at the front of `player.crates`.
 */
import { addTo } from './counts';
import { oneOf } from './dice';
import { type Item, itemBy } from './goods';
import type { Player } from './player';
import type { World } from './world';

interface Rarity {
  key: 'common' | 'rare' | 'epic' | 'legendary';
  title: string;
  note: string;
  /** Out of a hundred crates, in each of the three tiers. */
  odds: [number, number, number];
  items: string[];
}

/**
 * Each tier's odds have to add up to 100, as 1 + 6 + 33 + 60 do for the first: with less, `draw`
 * could run past the last rarity and find none.
 */
export const RARITIES: Rarity[] = [
  { key: 'legendary', title: 'Legendary', note: 'Unheard of', odds: [1, 4, 15], items: ['31', '32'] },
  { key: 'epic', title: 'Epic', note: 'Seldom seen', odds: [6, 16, 35], items: ['33', '34', '12'] },
  { key: 'rare', title: 'Rare', note: 'Worth a fight', odds: [33, 45, 50], items: ['7', '9', '11'] },
  { key: 'common', title: 'Common', note: 'Never enough', odds: [60, 35, 0], items: ['2', '4', '6', '23'] },
];

/** What the shop sells: one crate of a tier, or three. */
export const CRATE_OFFERS = [
  { id: '1', tier: 1, count: 1, price: 10 },
  { id: '2', tier: 2, count: 1, price: 22 },
  { id: '3', tier: 3, count: 1, price: 45 },
  { id: '4', tier: 1, count: 3, price: 27 },
  { id: '5', tier: 2, count: 3, price: 60 },
  { id: '6', tier: 3, count: 3, price: 120 },
] as const;

export interface Crates {
  tier: number;
  count: number;
}

export const TIER_NAMES = ['Novice', 'Advanced', 'Master'];

export interface OpenedCrate {
  id: number;
  tier: number;
  found: { rarity: Rarity; item: Item }[];
  at: number;
}

function draw(world: World, tier: number): OpenedCrate['found'][number] {
  // Each rarity takes its odds off the roll, and the one that brings it below 0 is drawn. In tier
  // 1 a roll of 5 passes legendary (4 left) and ends at epic (-2).
  let left = world.random() * 100;
  const rarity = RARITIES.find(({ odds }) => {
    left -= odds[tier - 1]!;
    return left < 0;
  })!;
  return { rarity, item: itemBy(oneOf(rarity.items, world.random)!) };
}

/** Opens so many crates at once. */
export function openCrates(world: World, player: Player, { tier, count }: Crates) {
  // The draws are independent, so three crates can bring the same item more than once.
  const found = Array.from({ length: count }, () => draw(world, tier));
  for (const { item } of found) addTo(player.items, item.id);
  const opened: OpenedCrate = { id: world.nextId(), tier, found, at: world.now() };
  player.crates.unshift(opened);
  return opened;
}
