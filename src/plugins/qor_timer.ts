import type { Framework } from '../framework/types';

class Ticker {
  init(_booted: Framework): void {}
}

export const QorTimer = new Ticker();
