import { formatCountdownTime } from '../../../app/controller/format';
import { framework } from '../../../plugins/framework';

/** In seconds. */
const DAY = 86_400;
/** When the server hands out the next daily reward, in seconds since 1970. */
const NEXT_REWARD = 'next_daily_reward_ts';

const seconds = (): number => framework.serverNow() / 1000;

/** The day ends at midnight of the device. */
export const secondsToMidnight = (now = new Date()): number =>
  Math.ceil((new Date(now).setHours(24, 0, 0, 0) - now.getTime()) / 1000);

export const timeToMidnight = (): string => formatCountdownTime(secondsToMidnight());

export function keepNextReward(left: number): void {
  framework.writeInteger(NEXT_REWARD, Math.round(seconds() + left));
}

/** They come a day apart. As long as the server hasn't told when, midnight is the best guess. */
export function timeToReward(): string {
  const next = framework.getInteger(NEXT_REWARD);
  if (next === false) return timeToMidnight();
  const left = (next - seconds()) % DAY;
  return formatCountdownTime(Math.ceil(left > 0 ? left : left + DAY));
}
