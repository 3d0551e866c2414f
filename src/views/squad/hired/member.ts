import { type Count, integer } from '../../../ui/numbers';

interface Training {
  cost?: Count;
  attack_increase?: Count;
  defense_increase?: Count;
}

/** Somebody whom the player has hired. */
export interface HiredMember extends Training {
  /** The purchase that brought them. */
  pa_id: Count;
  att: Count;
  def: Count;
  img?: string;
  img_lrg?: string;
  type_string?: string;
  date_purchased?: string;
  alias?: string;
  /** They fight in the top squad. */
  top?: boolean;
  upgrade?: Training;
}

/** What the next upgrade costs and brings; undefined when there is none. */
export function training(member: HiredMember) {
  const { cost, attack_increase, defense_increase } = { ...member, ...member.upgrade };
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
