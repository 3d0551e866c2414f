import { midnightAfter } from './daily_rewards';

/** What a day can bring at most. */
const MOST = { boss: 5_000, battle: 5_000, quest: 5_000, help: 1_000 };
type Kind = keyof typeof MOST;

/** What each deed brings, and where it counts. */
const DEEDS = {
  boss_attacked: ['boss', 100],
  fight_won: ['battle', 300],
  fight_lost: ['battle', 150],
  outbreak_done: ['quest', 50],
  friend_helped: ['help', 200],
} satisfies Record<string, [Kind, number]>;

const none = (): Record<Kind, number> => ({ boss: 0, battle: 0, quest: 0, help: 0 });

/** They begin anew each midnight. */
export class GamerPoints {
  /** Of all days. */
  readonly total = none();
  private points = none();
  private until = 0;

  constructor(private readonly now: () => number) {}

  get today(): Record<Kind, number> {
    if (this.now() >= this.until) {
      this.points = none();
      this.until = midnightAfter(this.now());
    }
    return this.points;
  }

  /** Gives how many of them still count today. */
  earn(deed: keyof typeof DEEDS): number {
    const [kind, points] = DEEDS[deed];
    const earned = Math.min(points, MOST[kind] - this.today[kind]);
    this.today[kind] += earned;
    this.total[kind] += earned;
    return earned;
  }
}
