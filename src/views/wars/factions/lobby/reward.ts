import { commaSplitNumber } from '../../../../app/controller/format';
import { figure, integer } from '../../../../ui/numbers';
import { trueLike } from '../../../../ui/outcome';
import type { Reward } from '../../base/answers';

/** A faction has a rank among all, and one in its division. Either may be missing. */
export interface FactionReward extends Reward {
  division?: Reward & { name?: string };
  eligible?: unknown;
}

export function ranksOf({ rank, division, eligible, expires_in }: FactionReward) {
  const [overall, inside] = [integer(rank), integer(division?.rank)];
  const both = Boolean(overall && inside) && { name: division?.name, inside, overall };
  return { both, one: !both && (overall || inside), eligible: trueLike(eligible), expires_in };
}

/** What each of the two ranks has brought, if it brought anything. */
export function prizesOf({ division, ...overall }: FactionReward) {
  const prize = (part?: Reward & { name?: string }) => {
    const [offer, xp, cash] = [part?.offer, part?.xp, part?.cash].map((told) => {
      const amount = figure(told);
      return amount && commaSplitNumber(amount);
    });
    return offer || xp || cash ? [{ name: part?.name, rank: part?.rank, offer, xp, cash }] : [];
  };
  return [...prize(overall), ...prize(division)];
}
