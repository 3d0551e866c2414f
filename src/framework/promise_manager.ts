/*
 * Holds at most one deferred, which `resolve` or `reject` takes out and settles. Registering and
 * settling work only when the `env` setting is `dev`, read anew on each call; elsewhere they
 * report an error and leave the slot as it is.
 */
import type { ConfigService, LogService } from './types';

interface Deferred {
  resolve(value: unknown): void;
  reject(value: unknown): void;
}

/** Holds one promise that a developer settles by hand, from the console. */
export class PromiseManager {
  private pending: Deferred | null = null;

  constructor(private readonly framework: LogService & ConfigService) {}

  registerPromise(deferred: Deferred): void {
    if (!this.isAllowed()) return;
    if (this.pending) {
      this.framework.err(
        'PromiseManager :: Attempting to register a 2nd promise; Registering this promise w/out resolving the current promise will lead to unpredictable behaviours',
      );
      // The first promise keeps its place and the second is never settled from here.
      return;
    }
    this.pending = deferred;
    this.framework.log('PromiseManager :: Promise Registered');
  }

  resolve(value: unknown = true): void {
    this.take('resolve')?.resolve(value);
  }

  reject(value: unknown = false): void {
    this.take('reject')?.reject(value);
  }

  /**
   * Works in any environment and settles nothing: whoever awaits the promise goes on waiting.
   */
  clear(): void {
    this.pending = null;
    this.framework.log('PromiseManager :: Promise Cleared');
  }

  private take(purpose: 'resolve' | 'reject'): Deferred | null {
    if (!this.isAllowed()) return null;
    const { pending } = this;
    // Emptied before the caller settles it, so no promise is settled twice from here and the next
    // can be registered at once.
    this.pending = null;
    if (!pending) {
      this.framework.err(
        `PromiseManager :: Attempting to ${purpose} a promise when no promise is registered`,
      );
    }
    return pending;
  }

  private isAllowed(): boolean {
    if (this.framework.config('env') === 'dev') return true;
    this.framework.err(
      'PromiseManager :: Attempting to call a PromiseManager function outside of the dev environment',
    );
    return false;
  }
}
