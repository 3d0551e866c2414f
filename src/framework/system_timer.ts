import type { LogService, UtilityService } from './types';

/** Named stopwatches for developers. */
export class SystemTimer {
  private starts = new Map<string, number>();
  private debug = false;

  constructor(private readonly framework: LogService & UtilityService) {}

  startTimer(key = this.framework.generateID()): string {
    this.starts.set(key, Date.now());
    if (this.debug) this.framework.log(`QorTimer :: Timer with key "${key}" started.`);
    return key;
  }

  /** The stopwatch runs on: it can be read again. */
  stopTimer(key: string): number | false {
    const start = this.starts.get(key);
    if (start === undefined) {
      this.framework.warn(`QorTimer :: Unable to find timer with key ${key}`);
      return false;
    }
    const elapsed = Date.now() - start;
    if (this.debug) this.framework.log(`QorTimer :: Timer with key "${key}" took ${elapsed} ms to resolve. `);
    return elapsed;
  }

  setTimerDebugStatus(on: boolean): void {
    this.debug = on === true;
  }
}
