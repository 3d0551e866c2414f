import type { Callback } from '../framework/types';

/** Milliseconds. */
export const TICK = 1000;

/** One countdown of the shared ticker. */
export class Timer {
  readonly tick_interval = TICK;
  ticks_elapsed = 0;
  private readonly ends_at: number;

  constructor(
    readonly identifier: string,
    readonly dom_id: string,
    /** Whether the element was on the page when the countdown was added. */
    readonly on_page: boolean,
    public ticks_remaining: number,
    readonly progress_callback: Callback | null,
    readonly complete_callback: Callback | null,
    readonly context: string,
    readonly dom_unique: boolean,
  ) {
    this.ends_at = Date.now() + ticks_remaining * this.tick_interval;
  }

  secondsRemaining(): number {
    return Math.ceil((this.ticks_remaining * this.tick_interval) / 1000);
  }

  /** Takes one tick off, and those that were missed while the phone slept. */
  processTick(): void {
    const left = Math.ceil((this.ends_at - Date.now()) / this.tick_interval);
    const next = Math.max(0, Math.min(this.ticks_remaining - 1, left));
    this.ticks_elapsed += this.ticks_remaining - next;
    this.ticks_remaining = next;
  }

  isComplete(): boolean {
    return this.ticks_remaining <= 0;
  }
}
