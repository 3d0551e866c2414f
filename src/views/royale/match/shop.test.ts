import { expect, test, vi } from 'vitest';
import type { MatchPrices } from '../../../contract/royale';
import type { BattleRoyaleEngine } from './battle_royale_engine';
import { newMatch } from './match';
import { type Customer, Shop } from './shop';

test('an order that nobody answers is forgotten, whatever else is ordered meanwhile', () => {
  vi.useFakeTimers();
  let match = newMatch({} as MatchPrices, false);
  const customer: Customer = {
    get match() {
      return match;
    },
    stay: { line: {} as BattleRoyaleEngine, comeBack: async () => {} },
    change(next) {
      match = next(match);
    },
  };
  const shop = new Shop(customer);
  shop.order('medkit', () => true);
  vi.advanceTimersByTime(2_000);
  shop.order('repair', () => true);
  expect(match.buying).toEqual({ medkit: 'asked', repair: 'asked' });
  vi.advanceTimersByTime(3_000);
  expect(match.buying).toEqual({ repair: 'asked' });
  vi.useRealTimers();
});
