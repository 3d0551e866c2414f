import { expect, test } from 'vitest';
import { canCollect } from './daily_rewards';

test.each([
  [{ has_collected_today: false }, true],
  [{ has_collected_today: '0' }, true],
  [{ has_collected_today: true }, false],
  [{ has_collected_today: false, warning_msg: 'Come back in an hour' }, false],
  [{ has_collected_today: false, maintenance_msg: 'Closed' }, false],
])('whether %j leaves something to collect', (day, expected) => expect(canCollect(day)).toBe(expected));
