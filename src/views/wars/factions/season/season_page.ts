import type { SeasonReward, SeasonShare } from '../../../../contract/shell';
import { integer } from '../../../../ui/numbers';

const ranked = (share: SeasonShare) => ({ ...share, rank: integer(share.rank) ? `#${share.rank}` : 'N/A' });

export const seasonPage = ({ xp, gp, war }: SeasonReward) => ({
  xp,
  gp: ranked(gp),
  war: (integer(war.reward) ?? 0) > 0 && ranked(war),
});
