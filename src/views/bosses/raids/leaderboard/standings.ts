import type { RaidLeaderboard } from '../../../../contract/raids';
import { withFlags } from '../../../../ui/outcome';

export const summaryPage = ({ summary = [], lang = {}, ...leaderboard }: RaidLeaderboard) => ({
  ...leaderboard,
  lang,
  tabs: (lang.active_cats ?? []).map((one, index) => ({ ...one, selected: index === 0 })),
  lists: summary.map((one, index) => ({ ...withFlags(one, 'error'), hidden: index > 0 })),
});
