import { expect, test } from 'vitest';
import { profilePage } from './profile_page';

test('a profile shows the strengths that it was told, and perks to their owner alone', () => {
  const user = { status: 'Alive', dead: false };
  const stats = { attacks: 0, kills: 0, wins: 0, loses: 0, biggest: 0 };
  const one = { own: false, hidden: false, src: '', alias: 'Masked Rook', user, stats };
  const strength = { total: { atk: '5', def: '6' }, basic: { armed: { atk: '1', def: '2' } } };
  const own = profilePage({ ...one, own: true, hidden: true, user: { ...user, strength } });
  expect(own.strengths).toEqual([
    { label: 'total', atk: '5', def: '6' },
    { label: 'armed', atk: '1', def: '2' },
  ]);
  expect([own.revealed, own.perks.length > 0]).toEqual([true, true]);
  expect(profilePage(one)).toMatchObject({ revealed: false, perks: [], strengths: [] });
  const { user: _user, stats: _stats, ...least } = one;
  expect(profilePage({ ...least, own: true })).toMatchObject({ perks: [], totals: [], strengths: [] });
});
