import { expect, test } from 'vitest';
import type { NetworkKey } from '../../../framework/types';
import { guestState, otherAccounts, problemWith } from './account_list';

test('others are known once both their name and their picture were seen', () => {
  const stored: Record<string, string> = { fb_srv_img: 'a.png', fb_srv_alias: 'Anna', pass_srv_img: 'b.png' };
  const others = (current: NetworkKey) =>
    otherAccounts(current, (key) => stored[key] ?? false).map(({ network, known }) => `${network} ${known}`);
  expect(others('gg')).toEqual(['fb true', 'pass false']);
  expect(others('fb')).toEqual(['pass false']);
  expect(others('pass')).toEqual(['fb true']);
  Object.assign(stored, { anon_srv_img: 'c.png', anon_srv_alias: 'Guest' });
  expect(others('fb')).toEqual(['pass false', 'anon true']);
  expect(others('anon')).toEqual(['fb true', 'pass false']);
});

test.each([
  ['anon', { has_email: false }, 'insecure'],
  ['anon', { has_email: false, tp_pending: true }, 'submitted'],
  ['anon', { has_email: true, tp_pending: false }, false],
  ['pass', { has_email: false }, false],
] as const)('%s with %j: %s', (network, player, state) => {
  expect(guestState(network, player)).toBe(state);
});

test.each([
  ['', 'a', 'b', 'email_required'],
  ['me', 'a', 'b', 'password_mismatch'],
  ['me', '', '', 'empty_password'],
  ['me', 'a', 'a', false],
])('%j with the passwords %j and %j: %s', (email, password_1, password_2, problem) => {
  expect(problemWith({ email, password_1, password_2 })).toBe(problem);
});
