/*
 * Draws the player's gear: the slots of a bag and the one item of a type that is equipped. The
 * looks of an item follow from its durability and quality, and both drawings share these rules.
 * Callers pass the earlier gear along, so that what looks the same stays in the page and what is
 * new can flash.
 */
import type { GearType, Id, MatchGear } from '../../../contract/royale_match';
import { byId, setText } from '../../../ui/dom';
import { draw, htmlWith, parse } from '../../../ui/markup';
import { flash } from './flash';

const part = htmlWith('battle_royale_game');

const METALS: Record<number, string> = { 1: 'bronze', 2: 'silver', 3: 'gold' };
const WEAR = ['br-durability-green', 'br-durability-orange', 'br-durability-red'];

/**
 * Green from 50 up, orange from there down to just above 0, red at 0. The index stays within the
 * three classes, hence the `!`.
 */
export const wearOf = ({ durabilityPercent }: MatchGear): string =>
  WEAR[durabilityPercent >= 50 ? 0 : durabilityPercent > 0 ? 1 : 2]!;

/**
 * A broken item is crimson whatever its quality; a quality without a metal gives no class.
 */
export const metalOf = ({ durabilityPercent, quality }: MatchGear): string =>
  durabilityPercent === 0 ? 'crimson' : (METALS[quality] ?? '');

/** The cracks in its picture: none while it is good. */
export function cracksOf({ durabilityPercent }: MatchGear): string {
  if (durabilityPercent >= 70) return '';
  // The limits belong to the worse step: 41 gives 1, 40 gives 2, 10 gives 3.
  return `br-eqn-item-broke-${durabilityPercent > 40 ? 1 : durabilityPercent > 10 ? 2 : 3}`;
}

interface Bag {
  type: GearType;
  items: MatchGear[];
  capacity: number;
}

/**
 * Whatever a slot's picture depends on must be listed here, or its change isn't drawn. Two empty
 * slots compare as equal.
 */
const looks = (item?: MatchGear): string =>
  JSON.stringify([item?.id, item?.strength, item?.durabilityPercent, item?.quality, item?.image]);

/** Draws the slots that aren't as they were. `before` is missing at first: then nothing in the bag is new. */
export function drawBag(
  { type, items, capacity }: Bag,
  before: Bag | undefined,
  equipped: (Id | undefined)[],
): void {
  const bag = byId(`br_${type}_inventory`);
  if (!bag) return;
  // Surplus slots go from the end, so that a child's index is still its slot number in the loop
  // below.
  while (bag.children.length > capacity) bag.lastElementChild!.remove();
  // Equipped things count as known: one that moves back into the bag doesn't flash as new.
  const known = before && [...before.items.map(({ id }) => id), ...equipped];
  for (let slot = 0; slot < capacity; slot++) {
    const item = items[slot];
    const standing = bag.children[slot];
    if (standing && before && looks(item) === looks(before.items[slot])) continue;
    const variables = { ...item, type, slot, ...(item && { wear: wearOf(item), metal: metalOf(item) }) };
    const [drawn] = parse(part('battle_royale_inventory_slot_template', variables));
    if (standing) standing.replaceWith(drawn!);
    else bag.append(drawn!);
    // Comes after the slot is in the page, because the flash is looked up there by id.
    if (item && known && !known.includes(item.id)) {
      flash(byId(`br_item_${type}_slot_${slot}_flash`), 'br-item-added-fade');
    }
  }
}

/** What the player holds or wears. While it is the same thing, only its wear is written anew. */
export function drawEquipped(
  type: GearType,
  item: MatchGear | null | undefined,
  before: MatchGear | null | undefined,
  repair = 0,
): void {
  if (!item || item.id !== before?.id) {
    const variables = {
      type,
      item,
      weapon: type === 'weapon',
      armor: type === 'armor',
      metal: item ? metalOf(item) : '',
      repair_purch: repair > 0,
      cost: repair,
    };
    draw(`br_game_equipped_${type}`, part('battle_royale_inventory_equipped_item_template', variables));
  }
  // Must follow the drawing above: `drawWear` finds its elements by the item's id, which changes
  // with the item.
  if (item) drawWear(type, item);
}

function drawWear(type: GearType, item: MatchGear): void {
  const { id, durabilityPercent: percent } = item;
  const place = byId(`br_game_equipped_${type}`);
  setText(`br_item_eqd_durability_${id}`, percent);
  const figures = byId(`br_item_eqd_durability_${id}`)?.parentElement;
  // Setting the whole class name also drops the previous wear class.
  if (figures) figures.className = `durability_${id} ${wearOf(item)}`;
  place?.firstElementChild?.setAttribute('class', `br-item-equipped-container ${metalOf(item)}`);
  const overlay = byId(`br_broken_${type}_overlay`);
  // The overlay thickens as the item wears: 100 % gives opacity 0, 25 % gives 0.75.
  if (overlay) overlay.style.opacity = String(1 - percent / 100);
  overlay?.classList.toggle('crimson', percent === 0);
  byId(`br_broken_${type}_image_overlay`)?.setAttribute('class', cracksOf(item));
  const button = byId(`br_equipped_item_repair_${type}`);
  button?.classList.toggle('disabled', percent === 100);
}
