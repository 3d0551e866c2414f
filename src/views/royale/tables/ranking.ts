import type { LastMatch, LastRewards, Payouts } from '../../../contract/royale';
import type { Maybe } from '../../../contract/values';
import { some } from '../../../plugins/given';
import { isNumeric } from '../../../ui/numbers';

const MEDALS = ['first', 'second', 'third'];

/** What a server numbers "1", "2" and on, in that order. */
function inOrder<T>(answer: Maybe<Record<string, T>> | undefined): T[] {
  const ranked = some(answer) ?? {};
  return Array.from({ length: Object.keys(ranked).length }, (_, index) => ranked[index + 1]!);
}

const place = (index: number) => ({
  rank: index + 1,
  even: index % 2 === 1,
  rank_class: MEDALS[index] ?? false,
});

/** A match that counted no kills shows how long everybody lasted. */
export function boardPage({ players }: LastMatch) {
  const ranked = inOrder(players);
  const [first] = ranked;
  const has_kill_data = isNumeric(first?.kills);
  const has_time_alive_data = Boolean(first?.time);
  return {
    has_kill_data,
    is_empty: ranked.length === 0,
    has_time_alive_data: !has_kill_data && has_time_alive_data,
    rows: ranked.map(({ name, kills, time }, index) => ({
      ...place(index),
      name,
      figure: has_kill_data ? (isNumeric(kills) ? String(kills) : '0') : time || '',
    })),
  };
}

/** What the last match has paid; ranks that still wait for it have no record. */
export const paidOutRows = ({ rewards }: LastRewards) =>
  inOrder(rewards).map((reward, index) => {
    const { ranked_items, ranked_fp } = some(reward) ?? {};
    const item = ranked_items?.result ? ranked_items : false;
    const credits = ranked_fp?.result ? ranked_fp.quantity : false;
    return { ...place(index), item, credits, pending: !item && !credits };
  });

const TOP = 10;

/** What the chosen stake pays for each rank. */
export const payoutRows = (payouts: Payouts) =>
  inOrder(payouts).map((xp, index) => ({ ...place(index), xp, big_xp_icon: index < TOP }));
