import { expect, test } from 'vitest';
import type { CharacterClass } from '../../../contract/account';
import { ratesOf, sortCharacters } from './character_classes';

const classes = (names: string) =>
  names.split(' ').map((name) => ({ id: name, name, type: name.charAt(1) }) as CharacterClass);

test.each([
  ['A1 B1 A2 B2 A3 B3', 'B1 A2 A3 A1 B2 B3'],
  // More than two of a type: nobody is lost.
  ['A1 B1 C1 A2 B2 C2 A3 B3 C3', 'C1 A2 A3 B1 A1 B2 B3 C2 C3'],
  // Without the third type, its turn takes the last that is left.
  ['A1 B1 A2 B2', 'B1 A2 B2 A1'],
  ['A2', 'A2'],
])('%s are shown as %s', (given, shown) => {
  const sorted = sortCharacters(classes(given));
  expect(sorted.map(({ name }) => name).join(' ')).toBe(shown);
});

test('the quickest class fills its bar', () => {
  const known = (attr: CharacterClass['attr']) => ({ attr }) as CharacterClass;
  const attr = (val: string) => known([{ icon: 'energy', title: 'Energy', val }]);
  const all = [attr('50 sec'), attr('60 sec'), attr('55 sec'), known(false)];
  expect(all.map((entry) => ratesOf(entry, all)[0]?.level)).toEqual([100, 35, 68, undefined]);
  expect(ratesOf(attr('soon'), [attr('soon')])[0]).toMatchObject({ val: 'soon', level: 100 });
});
