import type { Count } from '../../../../ui/numbers';
import { trueLike } from '../../../../ui/outcome';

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

export const statsPage = (faction: FactionRecord) => ({
  ...faction,
  has_actions: faction.total_actions !== undefined,
  complete: trueLike(faction.actions_comp),
  has_division_rank: trueLike(faction.division_rank),
  has_rank: trueLike(faction.rank),
});

/** What can be done about another faction. Of a war that is over, nothing. */
export const waysFrom = ({ hidden, g_id }: FactionRecord, last: boolean) =>
  !last && { g_id: !trueLike(hidden) && g_id };
