import { formatNumber } from '../../../app/controller/format';
import type { Payouts } from '../../../contract/royale';
import { figure } from '../../../ui/numbers';

/** What a rank pays; one beyond the table pays what its last row does. */
const paid = (payouts: Payouts, rank: number): number => {
  const last = Object.keys(payouts).length;
  return figure(payouts[Math.min(Math.max(1, rank), last)]) ?? 0;
};

const written = (xp: number): string => {
  const whole = formatNumber(xp, { truncate: false, comma_split: true });
  return String(xp > 9999 ? formatNumber(xp, { digit_count: 4 }) : whole);
};

/** What the player would get if they fell now, between the least and the most. */
export function payoutAt(payouts: Payouts, rank: number) {
  const [least, now, most] = [Object.keys(payouts).length, rank, 1].map((each) => paid(payouts, each));
  const percent = most! > least! ? Math.floor((100 * (now! - least!)) / (most! - least!)) : 100;
  return { least: written(least!), now: written(now!), most: written(most!), percent };
}
