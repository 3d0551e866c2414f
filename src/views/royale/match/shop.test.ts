import { expect, test, vi } from 'vitest';
import type { BattleRoyaleEngine } from './battle_royale_engine';
import { type Match, newMatch } from './match';
import { type Customer, Shop } from './shop';

test('an order that nobody answers is forgotten, whatever else is ordered meanwhile', () => {
  vi.useFakeTimers();
  const customer = {
    match: newMatch({}, false),
    engine: { send: () => true } as unknown as BattleRoyaleEngine,
    change(next: (match: Match) => Match) {
      this.match = next(this.match);
    },
    comeBack() {},
  } satisfies Customer;
  const shop = new Shop(customer);
  shop.order('medkit');
  vi.advanceTimersByTime(2_000);
  shop.order('repair');
  expect(customer.match.buying).toEqual({ medkit: 'asked', repair: 'asked' });
  vi.advanceTimersByTime(3_000);
  expect(customer.match.buying).toEqual({ repair: 'asked' });
  vi.useRealTimers();
});
