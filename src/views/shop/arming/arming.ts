import type { ArmBlock, ArmSlot, ArmTab, OwnedItem } from '../../../contract/items';
import { listOf } from '../../../plugins/given';
import { integer } from '../../../ui/numbers';

export const LOADOUTS = ['A', 'B', 'C'];

/** What the tabs show: the whole loadout, or one kind with all that the player owns of it. */
export const TABS: readonly ArmTab[] = ['loadout', 'weapons', 'armor', 'vehicle'];

const isFree = ({ id, type }: ArmSlot): boolean => String(id) === '0' && type !== 'lock';

/** The places of a tab, in the order of the loadout. */
export function slotsOf({ data }: ArmBlock, tab: ArmTab): ArmSlot[] {
  const blocks = listOf(data);
  const shown = tab === 'loadout' ? blocks : blocks.slice(TABS.indexOf(tab) - 1, TABS.indexOf(tab));
  return shown.flatMap(({ i_data }) => listOf(i_data));
}

/**
 * The id of what an item would take the place of: the chosen slot's, or 0 for an empty one. Undefined when there is
 * no place for it.
 */
export function placeFor(slots: ArmSlot[], item: string, chosen?: number): string | undefined {
  if (slots.some(({ id }) => String(id) === item)) return undefined;
  const slot = chosen === undefined ? undefined : slots[chosen];
  if (slot && slot.type !== 'lock') return String(slot.id);
  return slots.some(isFree) ? '0' : undefined;
}

const signed = (value: number): string => `(${value < 0 ? value : `+${value}`})`;

/** The player's own things beside what is armed: what each would change. */
export function ownedRows(slots: ArmSlot[], owned: OwnedItem[], chosen?: number) {
  const best = (of: 'att' | 'def') => Math.max(0, ...slots.map((slot) => integer(slot[of]) ?? 0));
  const most = { att: best('att'), def: best('def') };
  return owned.map((item) => {
    const gain = { att: (integer(item.att) ?? 0) - most.att, def: (integer(item.def) ?? 0) - most.def };
    return {
      ...item,
      armed: slots.some(({ id }) => String(id) === String(item.id)),
      ready: placeFor(slots, String(item.id), chosen) !== undefined,
      att_diff: { text: signed(gain.att), look: gain.att < 0 ? 'lost' : 'gained' },
      def_diff: { text: signed(gain.def), look: gain.def < 0 ? 'lost' : 'gained' },
    };
  });
}

/** The strongest first; equals stay as they came. */
export const sortedBy = (owned: OwnedItem[], key: 'att' | 'def'): OwnedItem[] =>
  [...owned].sort((a, b) => Number(b[key]) - Number(a[key]));

/** How strong the player is: alone, by what is armed, by the squad, and altogether. */
export function strengthRows({ att, def, squad_att = 0, squad_def = 0, t_att, t_def }: ArmBlock) {
  const rows = (name: 'attack' | 'defense', ...figures: (number | string)[]) => {
    const [own, squad, total] = figures.map(Number) as [number, number, number];
    return [
      { name: `personal_${name}` as const, value: own },
      { name: `armed_${name}` as const, value: total - own - squad },
      ...(squad > 0 ? [{ name: `squad_${name}` as const, value: squad }] : []),
      { name: `total_${name}` as const, value: total },
    ];
  };
  return [...rows('attack', att, squad_att, t_att), ...rows('defense', def, squad_def, t_def)];
}
