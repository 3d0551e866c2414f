import { expect, test, vi } from 'vitest';
import type { LootCase, OpenedCase, UpgradedCase } from '../../../contract/loot';
import { caseRows, readCase, summed } from './cases';

vi.mock('../../../ui/rewards', () => ({ itemReward: (item: object) => item }));

const whole: LootCase = {
  name: 'Case',
  image: 'a.png',
  count: 1,
  up_cost: 8,
  is_upgradeable: 1,
  rewards: ['Gear'],
};
const crate = { data: { _id: 'a7' } };

test('cases that can be opened are listed, and the second level is not upgraded again', () => {
  const chests: Record<string, LootCase> = {
    a: { ...whole, crate },
    a_up: { ...whole, crate },
    plain: { ...whole, crate, is_upgradeable: 0 },
    no_id: whole,
    empty: { ...whole, crate, rewards: [] },
  };
  expect(
    caseRows({ chests }).map(({ lvl, levels, can_upgrade }) => [lvl, levels.length, can_upgrade]),
  ).toEqual([
    [1, 2, true],
    [2, 2, false],
    [1, 1, false],
  ]);
});

const opened = { chest_name: 'Case', chest_level: 1, is_upgradeable: 1 } as const;
const axe = { name: 'Axe', image: 'axe.png', quantity: 1, rarity: 'rare' } as const;
const better = { name: 'Better Case', img: 'b.png' };

test.each<[string, OpenedCase | UpgradedCase, object | undefined]>([
  ['cards', { ...opened, chest_result: { rewards: [{ data: axe }] } }, { cards: [{ name: 'Axe' }] }],
  [
    'cards beside a better case',
    { ...opened, chest_result: { rewards: [{ data: axe }], special_payout: { data: better } } },
    { cards: [{ name: 'Axe' }] },
  ],
  [
    'neither cards nor a case',
    { ...opened, chest_result: { rewards: [], special_payout: false } },
    undefined,
  ],
  ['an upgrade alone', { result: { txn: true } }, undefined],
  [
    'a better case',
    { ...opened, chest_result: { special_payout: { data: better } } },
    { picture: 'b.png', level: 2 },
  ],
  [
    'an upgrade',
    { result: { txn: true }, data: { ...better, upgraded: 2, is_upgradeable: 1 } },
    { picture: 'b.png', level: 2 },
  ],
])('an answer with %s', (_what, answer, shown) => {
  const found = readCase(answer);
  if (shown) expect(found).toMatchObject(shown);
  else expect(found).toBeUndefined();
});

test('cards of one name are revealed as one', () => {
  const cards = [2, 3].map((quantity) => ({ name: 'Axe', quantity }));
  expect(summed([...cards, { name: 'Helm' }])).toEqual([
    { name: 'Axe', quantity: 5 },
    { name: 'Helm', quantity: 1 },
  ]);
});
