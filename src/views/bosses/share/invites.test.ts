import { expect, test } from 'vitest';
import type { Boss } from '../../../contract/bosses';
import { inviteTiers } from './invites';

const levels = (low: number, mid: number, high: number) => ({
  low: { level: low, num: 10 },
  mid: { level: mid, num: 10 },
  high: { level: high, num: '5' },
});

const raid = (tessaroplay: object) =>
  ({
    raid_object: {
      tier: { low: 3, mid: 0, high: 5 },
      info_tiers: { tessaroplay, facebook: levels(5, 5, 9) },
    },
  }) as unknown as Boss;

test.each<[boolean, number[], string[]]>([
  [false, [10, 10, 30], ['Level 1 - 10', 'Level 11 - 29', 'Level 30+']],
  [false, [-1, -1, 30], ['Private Invite']],
  [false, [10, -1, 11], ['Level 1 - 10', 'Level 11+']],
  [true, [10, 10, 30], ['Level 1 - 5', 'Level 6 - 8', 'Level 9+']],
])('on Facebook: %s, the levels %j give the invites %j', (on_facebook, [low, mid, high], labels) => {
  const rows = inviteTiers(raid(levels(low!, mid!, high!)), on_facebook);
  expect(rows.map(({ label }) => label)).toEqual(labels);
  expect(rows.at(-1)!.positions).toBe('(5/5) battle positions');
});
