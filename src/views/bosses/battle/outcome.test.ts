import { expect, test } from 'vitest';
import type { BossDeed } from '../../../contract/bosses';
import type { Words } from '../../../plugins/qor_language';
import { actionResult, joinedAs } from './outcome';

test.each([
  [2, '2nd'],
  [3, '3rd'],
  [4, '4th'],
  [12, '12th'],
  [13, '13th'],
  [22, '22nd'],
  ['23', '23rd'],
  [111, undefined],
  [21, undefined],
  [0, undefined],
  [undefined, undefined],
])('who joined as number %s is the %s', (num, text) => {
  expect(joinedAs(num)).toBe(text);
});

test.each([false, null, '', { src: 'saw.png' }])(
  'with %j in their place, no things were found',
  (inv_out) => {
    const deed = { inv_out, dam: 2400 } as BossDeed;
    const told = actionResult(deed, { joins: false, texts: {} as Words<'fight_response'> });
    expect(told).toMatchObject({ words: '', damage: { amount: '2,400' }, drops: [] });
  },
);

test('a raid tells what its party lost, others what the player did', () => {
  const texts = { health: 'Health' } as Words<'fight_response'>;
  const tell = (deed: BossDeed) =>
    actionResult({ dam: 1, ...deed }, { joins: true, texts }).sums.map(
      (sum) => (sum as { text: string }).text,
    );
  expect(tell({ raid_health_loss: 9, hp: 3 })).toEqual(['-9 Health']);
  expect(tell({ hp: 3 })).toEqual(['-3 Health']);
});
