import type { SeasonReward, SeasonShare } from '../../../../contract/shell';
import { integer, shown } from '../../../../ui/numbers';

/** What is missing has no line. */
const ranked = ({ season_percent, rank, reward }: Partial<SeasonShare>) => ({
  season_percent: shown(season_percent),
  rank: integer(rank) ? `#${rank}` : 'N/A',
  reward: shown(reward),
});

export const seasonPage = ({ xp, gp, war }: SeasonReward) => ({
  xp,
  gp: gp && ranked(gp),
  war: war && (integer(war.reward) ?? 0) > 0 && ranked(war),
});
