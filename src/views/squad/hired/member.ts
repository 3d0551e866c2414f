/*
 * Adds an upgrade's increases to the present points, whether they come as text or numbers: '10'
 * and '2' give 12.
 */
import type { HiredMember } from '../../../contract/squad';
import type { Count } from '../../../contract/values';
import { told } from '../../../plugins/given';
import { integer } from '../../../ui/numbers';

/** What the next upgrade costs and brings; undefined when there is none. */
export function training(member: Pick<HiredMember, 'att' | 'def' | 'upgrade'> & HiredMember['upgrade']) {
  // What `upgrade` tells wins over the member's own fields.
  const { cost, attack_increase, defense_increase } = { ...member, ...told(member.upgrade) };
  // `{ cost: 6 }` without `upgrade` gives undefined.
  if (!member.upgrade || !cost) return undefined;
  const grown = (points: Count, increase?: Count) => (integer(points) ?? 0) + (integer(increase) ?? 0);
  return {
    cost,
    attack: grown(member.att, attack_increase),
    defense: grown(member.def, defense_increase),
    more_attack: integer(attack_increase) ?? 0,
    more_defense: integer(defense_increase) ?? 0,
  };
}
