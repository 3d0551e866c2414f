/*
 * Turns strings, numbers, flags, counters and objects into text for localStorage and back. Typed
 * writes come down to one private step that tells the observers and then stores, and typed reads
 * start from the plain string. The first access probes the storage, and its outcome holds for the
 * life of the instance. The probe also decides whether writes go straight to localStorage or
 * through a ManagedStorage, so the configuration must be in place before then.
 */
import { ManagedStorage, PRIORITIES, type Priority } from './managed_storage';
import type { Framework, StorageObserver, StorageService } from './types';

/** Typed values over the text storage of the web view. Where that can't be used, all reads give false. */
export class LocalStorage implements StorageService {
  /**
   * Undefined until the first access; after that the probe is not repeated, even if it failed.
   */
  private accessible: boolean | undefined;
  private managed: ManagedStorage | undefined;
  private observers = new Map<string, StorageObserver[]>();
  private reported = false;

  constructor(private readonly framework: Framework) {}

  isInPrivateMode(): boolean {
    this.accessible ??= this.probe();
    return !this.accessible;
  }

  getString(key: string): string | false {
    // With `??` a stored empty text is still returned as text, and a missing key alone becomes
    // false.
    return this.isInPrivateMode() ? false : (localStorage.getItem(key) ?? false);
  }

  writeString(key: string, value: string): boolean {
    return this.change(key, value, value);
  }

  // biome-ignore lint/suspicious/noExplicitAny: the reader names the type it expects
  getObject(key: string): any {
    const text = this.getString(key);
    if (text === false) return false;
    try {
      return JSON.parse(text);
    } catch (error) {
      // The parser's message quotes the text, which may be a saved sign-in.
      this.framework.err('LocalStorage :: getObject error', { key, error: (error as Error).name });
      return false;
    }
  }

  writeObject(key: string, value: unknown): boolean {
    // JSON.stringify gives no text for undefined, so that is stored as `null`, which getObject
    // reads back as null and not as false.
    return this.change(key, value, JSON.stringify(value ?? null));
  }

  getInteger(key: string): number | false {
    // Reads the leading whole number: `12 apples` gives 12. A stored 0 comes back as 0, so compare
    // with `=== false` to detect a missing number.
    const value = Number.parseInt(this.getString(key) || '', 10);
    return Number.isNaN(value) ? false : value;
  }

  writeInteger(key: string, value: number | string): boolean {
    const text = String(value);
    return !Number.isNaN(Number.parseInt(text, 10)) && this.change(key, value, text);
  }

  isFlagSet(key: string): boolean {
    return this.getString(key) === 'true';
  }

  setFlag(key: string, value?: unknown): boolean {
    // Anything but false and its text sets the flag, also 0 or no value at all.
    return this.writeString(key, value === false || value === 'false' ? 'false' : 'true');
  }

  getCounterValue(key: string): number {
    return this.getInteger(key) || 0;
  }

  incrementCounter(key: string, step: number | string = 1): boolean {
    const added = Number.parseInt(String(step), 10);
    // A step that is no number counts as 1: a counter at 5 goes to 6 with `x` and to 10 with `5`.
    return this.writeInteger(key, this.getCounterValue(key) + (Number.isNaN(added) ? 1 : added));
  }

  deleteItem(key: string): void {
    if (this.isInPrivateMode()) return;
    const old = this.getString(key);
    // Observers are called while the entry still stands, and also when there was none; then the
    // old value is false.
    for (const observer of this.observers.get(key) ?? []) observer.respondToLocalStorageDeletion(key, old);
    this.managed?.forget(key);
    localStorage.removeItem(key);
  }

  clearLocalStorage(): void {
    if (this.isInPrivateMode()) return;
    localStorage.clear();
    // The stored index went with the rest, so the one in memory has to be emptied too.
    this.managed?.clear();
  }

  /** Observers hear of a change before it is written, also when the write is then refused. */
  watchLocalStorage(keys: string | string[], observer: StorageObserver): void {
    // Builds a new list instead of adding to the old one, so an observer that registers another
    // during a call doesn't lengthen the round under way.
    for (const key of [keys].flat()) this.observers.set(key, [...(this.observers.get(key) ?? []), observer]);
  }

  /** Fills the storage, so that a developer can see how the game lives with that. */
  fillLocalStorage(priority?: string): void {
    if (this.framework.config('env') !== 'dev') {
      this.framework.log('LocalStorage :: fillLocalStorage runs in the development context only');
      return;
    }
    // Needed here because writeValue doesn't check whether the storage can be used.
    if (this.isInPrivateMode()) return;
    const level = PRIORITIES.find((name) => name === priority) ?? 'low';
    const entry = 'x'.repeat(5000);
    let count = 0;
    // Goes past the observers and ends with the first refused entry, so count is the number of
    // entries written.
    while (this.writeValue(String(count), entry, level)) count++;
    const megabytes = (count * entry.length) / 1024 / 1024;
    this.framework.log(`LocalStorage :: Inserted ${megabytes} Mbytes in ${count} iterations`);
  }

  private change(key: string, value: unknown, text: string): boolean {
    if (this.isInPrivateMode()) return false;
    const old = this.getString(key);
    for (const observer of this.observers.get(key) ?? [])
      observer.respondToLocalStorageChange(key, value, old);
    return this.writeValue(key, text);
  }

  private writeValue(key: string, text: string, priority?: Priority): boolean {
    // The priority matters in managed mode alone, and refusals there are not reported through err.
    if (this.managed) return this.managed.write(key, text, priority);
    try {
      localStorage.setItem(key, text);
      return true;
    } catch (error) {
      if (!this.reported) this.framework.err('LocalStorage :: Unable to write', { key, error });
      this.reported = true;
      return false;
    }
  }

  private probe(): boolean {
    try {
      // Only a real write shows that the storage can be used; a full one fails here as well. The
      // entry stays behind.
      localStorage.setItem('test', 'true');
    } catch {
      return false;
    }
    if (this.framework.config('framework.local_storage_managed_mode') === 'true') {
      this.managed = new ManagedStorage(this.framework);
    }
    return true;
  }
}
