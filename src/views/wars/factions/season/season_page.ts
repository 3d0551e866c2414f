import { type Count, integer } from '../../../../ui/numbers';

interface Share {
  season_percent?: Count;
  rank?: Count | null;
  reward?: Count;
}

/** What a season has brought: for the faction's gamer points, and for its wars where it fought any. */
export interface SeasonAnswer {
  txn?: unknown;
  xp?: Count;
  gp?: Share;
  war?: Share;
}

const ranked = (share?: Share) => share && { ...share, rank: integer(share.rank) ? `#${share.rank}` : 'N/A' };

export const seasonPage = ({ xp, gp, war }: SeasonAnswer) => ({
  xp,
  gp: ranked(gp),
  war: (integer(war?.reward) ?? 0) > 0 && ranked(war),
});
