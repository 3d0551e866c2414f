import type { FactionWarProfile } from '../../../../contract/wars';
import { trueLike } from '../../../../ui/outcome';

export const statsPage = (faction: FactionWarProfile) => ({
  ...faction,
  has_actions: (faction.total_actions ?? false) !== false,
  complete: trueLike(faction.actions_comp),
  has_division_rank: trueLike(faction.division_rank),
  has_rank: trueLike(faction.rank),
});

/** What can be done about another faction. Of a war that is over, nothing. */
export const waysFrom = ({ hidden, g_id }: FactionWarProfile, last: boolean) =>
  !last && { g_id: !trueLike(hidden) && g_id };
