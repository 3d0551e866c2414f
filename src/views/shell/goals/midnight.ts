import { formatCountdownTime } from '../../../app/controller/format';

/** The day ends at midnight of the device. */
export const secondsToMidnight = (now = new Date()): number =>
  Math.ceil((new Date(now).setHours(24, 0, 0, 0) - now.getTime()) / 1000);

export const timeToMidnight = (): string => formatCountdownTime(secondsToMidnight());
