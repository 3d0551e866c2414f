import { findItem, type Item, inventoryOf, strengthFrom } from './goods';
import type { Player } from './player';

/** What fits into each place of a loadout. */
export const SLOTS = ['weapon', 'weapon', 'armor', 'vehicle'] as const;

export const SECOND_WEAPON_LEVEL = 5;

export const isLocked = (player: Player, slot: number): boolean =>
  slot === 1 && player.level < SECOND_WEAPON_LEVEL;

const slotsOf = (player: Player): string[] => player.loadouts[player.loadout]!;

export const ownedOf = (player: Player, type: string | undefined): Item[] =>
  inventoryOf(player).filter((item) => item.type === type && player.items.get(item.id));

/** Puts an item into the place of another, or into an empty one. An empty id takes the other one off. */
export function arm(player: Player, id: string, instead: string): void {
  const slots = slotsOf(player);
  const item = findItem(id);
  if (id && (!item || !player.items.get(id) || slots.includes(id))) return;
  const slot = slots.findIndex(
    (held, index) => held === instead && !isLocked(player, index) && (!item || SLOTS[index] === item.type),
  );
  if (slot >= 0) slots[slot] = id;
}

export type Measure = 'attack' | 'defense' | 'overall';

/** Fills the loadout in use with the strongest of each kind. */
export function armBest(player: Player, by: Measure): void {
  const worth = (item: Item) => {
    const { attack, defense } = strengthFrom(player, item);
    return by === 'attack' ? attack : by === 'defense' ? defense : attack + defense;
  };
  const slots = slotsOf(player);
  slots.fill('');
  for (const [index, type] of SLOTS.entries()) {
    if (isLocked(player, index)) continue;
    const [best] = ownedOf(player, type)
      .filter(({ id }) => !slots.includes(id))
      .sort((a, b) => worth(b) - worth(a));
    slots[index] = best?.id ?? '';
  }
}

export const disarmAll = (player: Player): unknown => slotsOf(player).fill('');

/** What was sold is in no loadout any more. */
export function dropSold(player: Player, id: string): void {
  for (const slots of player.loadouts) {
    for (const [index, held] of slots.entries()) if (held === id) slots[index] = '';
  }
}
