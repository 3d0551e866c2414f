import { expect, test, vi } from 'vitest';
import type { BattleRoyaleEngine } from './battle_royale_engine';
import { newMatch } from './match';
import { type Customer, Shop } from './shop';

test('an order that nobody answers is forgotten, whatever else is ordered meanwhile', () => {
  vi.useFakeTimers();
  let match = newMatch({}, false);
  const customer: Customer = {
    get match() {
      return match;
    },
    engine: { send: () => true } as unknown as BattleRoyaleEngine,
    change(next) {
      match = next(match);
    },
    comeBack() {},
  };
  const shop = new Shop(customer);
  shop.order('medkit');
  vi.advanceTimersByTime(2_000);
  shop.order('repair');
  expect(match.buying).toEqual({ medkit: 'asked', repair: 'asked' });
  vi.advanceTimersByTime(3_000);
  expect(match.buying).toEqual({ repair: 'asked' });
  vi.useRealTimers();
});
