import { framework } from '../plugins/framework';

/** Whether a prompt may come again, from the times of its last showing and of now, in seconds. */
type Rule = (last: number, now: number) => boolean;

/** Once between two midnights of the device. */
export const oncePerDay: Rule = (last, now) => last < new Date(now * 1000).setHours(0, 0, 0, 0) / 1000;

export const everyDays =
  (days: number): Rule =>
  (last, now) =>
    now - last >= days * 86_400;

/** Shows a prompt at most so often. The time of its last showing is stored under the key. */
export function promptLimit(key: string, rule: Rule): { allows(): boolean; remember(): void } {
  const now = () => Math.floor(Date.now() / 1000);
  return {
    allows() {
      const last = framework.getInteger(key);
      return !last || rule(last, now());
    },
    remember() {
      framework.writeInteger(key, now());
    },
  };
}
