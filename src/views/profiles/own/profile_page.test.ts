import { expect, test } from 'vitest';
import type { OwnProfile } from '../../../contract/profiles';
import type { Words } from '../../../plugins/qor_language';
import { profilePage } from './profile_page';

const rook = { desc: 'Level 9', acct_age: '3 days', squad: 4, in_faction: true, faction: '[WD]' };

test.each<[string, OwnProfile['profile'], object]>([
  [
    'without an answer, the page is drawn from the record',
    undefined,
    { desc: 'Level 9', acct_age: '3 days', tag: '[WD]', in_faction: true },
  ],
  [
    'what the answer says counts more',
    { desc: 'Level 10', cnt: 0, stat: [], contracts: {} },
    { desc: 'Level 10', in_faction: false, stats: { rows: [] }, contracts: { count: 0 } },
  ],
])('%s', (_, profile, expected) => {
  const page = profilePage(rook, { profile }, {} as Words<'profile'>);
  expect(page).toMatchObject(expected);
  expect([page.stats, page.contracts].every(Boolean)).toBe(profile !== undefined);
  expect(page.vitals.at(-1)!.value).toBe(profile ? 0 : 4);
});
