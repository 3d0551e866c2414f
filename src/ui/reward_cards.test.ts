import { expect, test, vi } from 'vitest';
import { readCards } from './reward_cards';

vi.mock('./rewards', () => ({ itemReward: (item: object) => item }));

const data = { name: 'Crowbar' };

test.each([
  [[], undefined],
  [[{ data }, {}], undefined],
  [undefined, undefined],
  [[{ data }, { data }], 2],
])('the cards of %j', (cards, count) => expect(readCards(cards)?.length).toBe(count));
