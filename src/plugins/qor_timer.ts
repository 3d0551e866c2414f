import type { Callback } from '../framework/types';
import { findAll } from './elements';
import { TICK, Timer } from './timer';

const pad = (part: number): string => String(part).padStart(2, '0');

class Ticker {
  private timers = new Set<Timer>();
  private scheduled = false;

  /** Nothing to prepare: the module loader starts every module. */
  init(): void {}

  addTimer(
    seconds: number | string,
    selector: string,
    progress: Callback | null,
    complete: Callback | null,
    identifier: string,
    context = '',
    unique = false,
  ): void {
    const ticks = Math.round((Number(seconds) * 1000) / TICK);
    if (Number.isFinite(ticks) && this.canAddTimer(selector, unique)) {
      const onPage = findAll(selector).length > 0;
      this.timers.add(new Timer(identifier, selector, onPage, ticks, progress, complete, context, unique));
    }
    this.schedule();
  }

  canAddTimer(selector: string, unique = false): boolean {
    for (const timer of this.timers) {
      if (timer.dom_id === selector && (unique || timer.dom_unique)) return false;
    }
    return true;
  }

  deleteTimer(identifier: string): void {
    for (const timer of this.timers) if (timer.identifier === identifier) this.timers.delete(timer);
  }

  /** Ends the countdowns that belong to other navigation contexts. */
  cleanupTimers(context: string): void {
    for (const timer of this.timers) {
      if (timer.context && timer.context !== context) this.timers.delete(timer);
    }
  }

  getTimer(identifier: string): Timer | undefined {
    for (const timer of this.timers) if (timer.identifier === identifier) return timer;
    return undefined;
  }

  getFormattedTime(seconds: number | string): string {
    const total = Math.max(0, Math.trunc(Number(seconds)) || 0);
    const days = Math.trunc(total / 86_400);
    const hours = Math.trunc(total / 3600) % 24;
    const tail = `${pad(Math.trunc(total / 60) % 60)}:${pad(total % 60)}`;
    if (days > 0) return `${days}:${pad(hours)}:${tail}`;
    return hours > 0 ? `${hours}:${tail}` : tail.replace(/^0/, '');
  }

  updateTimer(selector: string, timer: Timer): void {
    const text = this.getFormattedTime(timer.secondsRemaining());
    for (const element of findAll(selector)) if (element.textContent !== text) element.textContent = text;
  }

  private schedule(): void {
    if (this.scheduled || this.timers.size === 0) return;
    this.scheduled = true;
    setTimeout(() => this.tick(), TICK);
  }

  private tick(): void {
    this.scheduled = false;
    for (const timer of [...this.timers]) {
      // An earlier callback of this tick may have deleted it.
      if (!this.timers.has(timer)) continue;
      if (!timer.on_page) {
        this.timers.delete(timer);
        continue;
      }
      timer.processTick();
      if (timer.isComplete()) {
        this.timers.delete(timer);
        timer.complete_callback?.execute([timer]);
      } else timer.progress_callback?.execute([timer]);
    }
    this.schedule();
  }
}

export const QorTimer = new Ticker();
