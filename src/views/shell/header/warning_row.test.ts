import { expect, test } from 'vitest';
import type { UserFields } from '../../../app/models/user_fields';
import { warningFor } from './warning_row';

test.each<[string | undefined, Partial<UserFields>, 'fb' | 'pass']>([
  ['header.upgrade_avail', { lvl: 11, upgrade_pending: true, render_nps: true }, 'pass'],
  [undefined, { lvl: 10, upgrade_pending: true }, 'pass'],
  ['header.nps_banner', { lvl: 11, render_nps: true, warning_message: 'Call us' }, 'pass'],
  ['header.connect_prompt', { lvl: 11, has_email: false, tp_pending: true }, 'pass'],
  ['header.link_sent', { lvl: 11, has_email: false, tp_pending: true }, 'fb'],
  [undefined, { lvl: 11 }, 'pass'],
])('the line below the header says %s to %j', (text, player, network) => {
  expect(warningFor(player, network)?.text).toBe(text);
});
