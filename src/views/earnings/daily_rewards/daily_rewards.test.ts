import { expect, test } from 'vitest';
import { canCollect, rewardCards } from './daily_rewards';

const data = { name: 'Crowbar', image: 'a.png', rarity: 'common', quantity: 2 };

test.each([
  [[], undefined],
  [[{ data }, {}], undefined],
  [undefined, undefined],
  [[{ data }, { data }], { many: false }],
  [[{ data }, { data }, { data }], { many: true }],
  [[{ data }], { cards: [{ amount: 'x2', has_strength: false }] }],
  [[{ data: { ...data, en: true } }], { cards: [{ amount: 2 }] }],
  [[{ data: { ...data, attack: 0, defense: 3 } }], { cards: [{ has_strength: true }] }],
])('the cards of %j', (rewards, cards) => {
  const found = rewardCards({ rewards });
  if (cards) expect(found).toMatchObject(cards);
  else expect(found).toBeUndefined();
});

test.each([
  [{}, true],
  [{ has_collected_today: true }, false],
  [{ warning_msg: 'Come back in an hour' }, false],
  [{ maintenance_msg: 'Closed' }, false],
])('whether %j leaves something to collect', (day, expected) => expect(canCollect(day)).toBe(expected));
