import type { RaidLeaderboard } from '../../../../contract/raids';
import { listOf } from '../../../../plugins/given';
import { withFlags } from '../../../../ui/outcome';

export const summaryPage = ({ summary = [], lang = {}, ...leaderboard }: RaidLeaderboard) => ({
  ...leaderboard,
  lang,
  tabs: listOf(lang.active_cats).map((one, index) => ({ ...one, selected: index === 0 })),
  lists: summary.map((one, index) => ({ ...withFlags(one, 'error'), hidden: index > 0 })),
});
