import type { World } from './world';

interface Plan {
  /** All in minutes; `first` is when it starts after the world did. */
  every: number;
  lasts: number;
  first?: number;
}

const PLANS = {
  blitz: { every: 180, lasts: 45 },
  raid: { every: 2880, lasts: 1440, first: -300 },
  calendar: { every: 20_160, lasts: 11_520, first: -4320 },
  challengeDay: { every: 1_440, lasts: 1_440 },
  piggyBank: { every: 10_080, lasts: 0, first: 4_300 },
  packSale: { every: 2_880, lasts: 1_440, first: -200 },
  rareItem: { every: 2_880, lasts: 1_500, first: -60 },
  saleItems: { every: 1_440, lasts: 1_200, first: -500 },
  lotteryDraw: { every: 1440, lasts: 0, first: 510 },
} satisfies Record<string, Plan>;

/**
 * Whether an event runs now, and how many seconds it is until it ends, or else starts. Its number tells it from those
 * before, and `ran` is for how long it has run.
 */
export function eventState(
  world: World,
  name: keyof typeof PLANS,
): { active: boolean; left: number; number: number; ran: number } {
  const { every, lasts, first = 0 }: Plan = PLANS[name];
  const period = every * 60;
  const since = world.now() - world.started - first * 60;
  const number = Math.floor(since / period);
  const into = since - number * period;
  const active = into < lasts * 60;
  return {
    active,
    left: (active ? lasts * 60 : period) - into,
    number,
    ran: Math.min(into, lasts * 60),
  };
}
