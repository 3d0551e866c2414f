import { trueLike } from '../../../../ui/outcome';

type Count = number | string;

/** A faction in a war: the player's own with all that its members need to know, or somebody else's. */
export interface FactionRecord {
  img?: string;
  alias?: string;
  is_dead?: unknown;
  division?: string;
  hp_string?: string;
  war_points?: Count;
  attacks?: Count;
  wins?: Count;
  losses?: Count;
  kills?: Count;
  deaths?: Count;
  division_rank?: Count;
  rank?: Count;

  /** What the player has done for their reward. */
  total_actions?: Count;
  min_actions?: Count;
  actions_comp?: unknown;
  actions_perc?: Count;
  self?: { atk_str?: Count; def_str?: Count; dmg_perk?: Count; heal_perk?: Count };

  /** How the player's faction has fared against this one. */
  vs?: { wins?: Count; losses?: Count; kills?: Count; deaths?: Count };
  is_saved?: unknown;
  hidden?: unknown;
  g_id?: Count;
}

export interface Member {
  num?: Count;
  u_id: Count;
  alias: string;
  skills?: Count;
  points?: Count;
  tokens?: Count;
  attacks?: Count;
  wins?: Count;
  losses?: Count;
  kills?: Count;
  deaths?: Count;
  heals?: Count;
  refills?: Count;
}

export const ownPage = (faction: FactionRecord) => ({
  ...faction,
  dead: trueLike(faction.is_dead),
  has_actions: trueLike(faction.total_actions),
  complete: trueLike(faction.actions_comp),
  has_division_rank: trueLike(faction.division_rank),
  has_rank: trueLike(faction.rank),
});

/** Of a war that is over, nothing can be done about it any more. */
export const otherPage = (faction: FactionRecord, last: boolean) => ({
  ...faction,
  dead: trueLike(faction.is_dead),
  current: !last,
  known: !trueLike(faction.hidden) && faction.g_id !== undefined,
});
