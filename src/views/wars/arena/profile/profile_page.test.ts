import { expect, test } from 'vitest';
import { profilePage } from './profile_page';

test('a profile shows the strengths that it was told, and perks to their owner alone', () => {
  const own = profilePage({
    own: true,
    hidden: true,
    user: { strength: { total: { atk: 5, def: 6 }, basic: { armed: { atk: 1, def: 2 } } } },
  });
  expect(own.strengths).toEqual([
    { label: 'total', atk: 5, def: 6 },
    { label: 'armed', atk: 1, def: 2 },
  ]);
  expect([own.revealed, own.perks.length > 0]).toEqual([true, true]);
  expect(profilePage({ own: 'false', hidden: 'false' })).toMatchObject({
    revealed: false,
    perks: [],
    strengths: [],
  });
});
