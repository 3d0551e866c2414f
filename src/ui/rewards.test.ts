import { expect, test, vi } from 'vitest';
import { itemReward, packageRewards } from './rewards';

vi.mock('../plugins/framework', () => ({ framework: { config: () => 'https://cdn/' } }));
vi.mock('../plugins/qor_language', () => ({ QorLanguage: { fetch: (key: string) => key } }));

test.each([
  [
    { src: 'https://cdn/axe.png', att: 4, def: 1 },
    { picture: 'https://cdn/axe.png', attack: 4, defense: 1 },
  ],
  [
    { image: 'axe.png', qty: 1 },
    { picture: 'https://cdn/inventory/axe.png', amount: undefined },
  ],
  [
    { img: 'axe.png', quantity: '3', atk: 4 },
    { amount: 'x3', attack: 4, defense: 0 },
  ],
])('a thing is read from %j', (record, reward) => {
  expect(itemReward({ name: 'Fire Axe', ...record })).toMatchObject(reward);
});

test('a package shows things, points and its first loot case; keys have no strength', () => {
  const thing = (name: string) => ({ object: { name, attack: 5, defense: 2 } });
  const rewards = packageRewards({
    fp: { value: 5 },
    energy: { value: '20' },
    items: [thing('Fire Axe'), thing('Raid KEY')],
    loot_cases: [{ name: 'Loot Case', qty: 2 }, { name: 'Another' }],
  });
  expect(rewards.map(({ name, amount, attack }) => [name, amount, attack])).toEqual([
    ['Fire Axe', undefined, 5],
    ['Raid KEY', undefined, undefined],
    ['header.energy', '+20', undefined],
    ['global.credit_long', '+5', undefined],
    ['Loot Case', 'x2', undefined],
  ]);
});
