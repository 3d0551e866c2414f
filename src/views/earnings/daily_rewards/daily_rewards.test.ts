import { expect, test } from 'vitest';
import type { CollectedItems } from '../../../contract/earnings';
import { canCollect, rewardCards } from './daily_rewards';

const data = { name: 'Crowbar' };

test.each([
  [[], 0],
  [[{ data }, {}], 0],
  [undefined, 0],
  [[{ data }, { data }], 2],
])('the cards of %j', (rewards, count) =>
  expect(rewardCards({ rewards } as CollectedItems)?.length ?? 0).toBe(count),
);

test.each([
  [{ has_collected_today: false }, true],
  [{ has_collected_today: true }, false],
  [{ has_collected_today: false, warning_msg: 'Come back in an hour' }, false],
  [{ has_collected_today: false, maintenance_msg: 'Closed' }, false],
])('whether %j leaves something to collect', (day, expected) => expect(canCollect(day)).toBe(expected));
