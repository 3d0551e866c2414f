import { commaSplitNumber } from '../../../../app/controller/format';
import type { FactionWarReward } from '../../../../contract/wars';
import { figure, integer } from '../../../../ui/numbers';
import { trueLike } from '../../../../ui/outcome';

type Prize = Omit<FactionWarReward, 'war_ts' | 'eligible' | 'division'> & { name?: string };

export function ranksOf({ rank, division, eligible, expires_in }: FactionWarReward) {
  const [overall, inside] = [integer(rank), integer(division?.rank)];
  const both = Boolean(overall && inside) && { name: division?.name, inside, overall };
  return { both, one: !both && (overall || inside), eligible: trueLike(eligible), expires_in };
}

/** What each of the two ranks has brought, if it brought anything. */
export function prizesOf({ division, ...overall }: FactionWarReward) {
  const prize = (part?: Prize) => {
    const [offer, xp, cash] = [part?.offer, part?.xp, part?.cash].map((told) => {
      const amount = figure(told);
      return amount && commaSplitNumber(amount);
    });
    return offer || xp || cash ? [{ name: part?.name, rank: part?.rank, offer, xp, cash }] : [];
  };
  return [...prize(overall), ...prize(division)];
}
