/*
 * Checks whom the page suggests for various answers, and how many invites a device may send in a
 * day. The second part runs on a fake clock and on the test bed's stored values.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import type { Invites } from '../../../contract/squad';
import { countInvite, invitesAreSpent } from './invite_limit';
import { invitesPage } from './invites';

const somebody = { id: 7, name: 'Ash', lvl: 3, src: 'ash.png', fb: false };
const targets = [somebody];

// A full friend list empties the suggestions, a full hired list doesn't. The percentage follows
// `max` and not `friend_max`: 250 of 1000 is 25, though 900 is shown. It stops at 100, even for
// 1200 of 1000.
test.each<[Partial<Invites>, boolean, object]>([
  [{ targets }, false, { people: targets, nobody: false, suggests: true }],
  [{ targets }, true, { people: [], nobody: 'no_targets' }],
  [{ targets: { 7: somebody } }, false, { people: targets }],
  [{ targets: [] }, false, { nobody: 'no_targets' }],
  [{}, false, { nobody: 'no_targets', hired: undefined, friends: undefined }],
  [{ targets: 'general_limit' }, false, { suggests: false }],
  [{ targets, friend_count: 1000 }, false, { people: [], nobody: 'friends_full' }],
  [
    { targets, friend_count: '250', friend_max: 900 },
    false,
    { friends: { percent: 25, max: 900, full: false } },
  ],
  [{ targets, hired_count: 1200 }, false, { people: targets, hired: { percent: 100, full: true } }],
])('what %j leaves to do, with the invites of the day spent: %s', (answer, spent, page) =>
  expect(invitesPage(answer as Invites, { max: 1000, spent })).toMatchObject(page),
);

let bed: ReturnType<typeof testBed>;
beforeEach(() => {
  bed = testBed();
  vi.useFakeTimers({ now: 1e12 });
  // `invites` is text here instead of a list, which has to count as none sent.
  Object.assign(bed.stored, { fb_user_invite_limits: '{"invites":"?"}' });
});

test('a device sends 41 invites a day, and more once the first of them are a day old', () => {
  for (let sent = 0; sent < 40; sent++) countInvite();
  expect(invitesAreSpent()).toBe(false);
  vi.advanceTimersByTime(1000);
  countInvite();
  expect(invitesAreSpent()).toBe(true);
  // The first forty are now 86,401 seconds old and drop out. The last is exactly 86,400 old and
  // still counts, so one more makes two.
  vi.advanceTimersByTime(86_400_000);
  expect(invitesAreSpent()).toBe(false);
  countInvite();
  expect(JSON.parse(bed.stored.fb_user_invite_limits!).invites).toHaveLength(2);
});
