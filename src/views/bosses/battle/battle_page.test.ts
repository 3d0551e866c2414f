// @vitest-environment jsdom
import { expect, test } from 'vitest';
import type { Boss } from '../../../contract/bosses';
import { battlePage, defeated } from './battle_page';

const boss = (fields: object) =>
  ({ id: 3, type: 'coop', name: 'Ogre', att: 5, def: 4, ...fields }) as unknown as Boss;

test('figures of a fallen boss read the same, from its record or fresh from the collecting', () => {
  const stored = defeated(
    boss({ contrib: { dmg: 1234, cash: 1234, xp: 1234, inv: [{ name: 'Saw' }], is_epic: true } }),
  );
  expect(stored).toMatchObject({
    dmg: '1,234',
    cash: '1,234',
    xp: '+1,234 XP',
    items: [{ name: 'Saw', rarity: 'epic' }],
  });
  const fresh = defeated(boss({ contrib: { cash: '9,600', xp: '+60 XP' } }), '<b onclick="x()">Gone</b>');
  expect(fresh).toMatchObject({ cash: '9,600', xp: '+60 XP', items: [] });
  expect(String(fresh.words)).toBe('<b>Gone</b>');
});

test('of a fallen boss, what is missing is left out of the sentence, and things may come by their keys', () => {
  const told = defeated(boss({ name: undefined, contrib: { cash: '0', inv: { saw: { name: 'Saw' } } } }));
  expect(told).toMatchObject({ cash: false, xp: undefined, dmg: undefined, items: [{ name: 'Saw' }] });
});

test.each([
  [{}, true],
  [{ locked: 0 }, true],
  [{ locked: [{ title: 'Level' }] }, false],
  [{ type: 'raid', raid_object: { defense: 1, max_defense: 2 } }, false],
])('with %j its strength is shown: %s', (fields, shown) => {
  expect(Boolean(battlePage(boss(fields), 10).strength)).toBe(shown);
});
