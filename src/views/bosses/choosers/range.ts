import type { Boss } from '../../../contract/bosses';
import type { Count } from '../../../contract/values';
import type { Range } from '../../../ui/chooser';
import type { AttackType } from '../boss';

interface Limits {
  /** The smallest attack of each kind. */
  least: Record<AttackType, number>;
  /** The most stamina that the player can hold. */
  held: number;
}

/** Nobody can choose more than they can ever hold: no refill would help then. */
export function staminaRange({ stamina, type }: Boss, kind: AttackType, { least, held }: Limits): Range {
  // A world boss takes one size of attack.
  const only = type === 'world' && (Number(stamina?.[`last_${kind}`]) || least[kind]);
  if (only) return { min: only, max: only, step: least[kind] };
  const min = least[kind];
  const most = Math.min(Number(stamina?.[kind] ?? min), held);
  const step = kind === 'power' ? min : 1;
  return { min, step, max: Math.max(min, min + Math.floor((most - min) / step) * step) };
}

/** What was chosen last, where that is still possible. */
export const firstChoice = ({ min, max }: Range, last?: Count | false): number =>
  Math.min(max, Math.max(min, Number(last) || min));

export function healRange({ energy }: Boss, held: number): Range {
  const min = Number(energy?.min_heal_value ?? 10);
  const max = Math.min(Number(energy?.max_heal_value ?? min), held);
  return { min, step: min, max: Math.max(min, Math.floor(max / min) * min) };
}
