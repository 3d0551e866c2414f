/*
 * Writes entries to localStorage along with an index of their keys and lengths by priority. When a
 * write exceeds the quota, an entry of a lower priority is deleted and the write is tried again.
 * The index lives in memory and is stored under a key of its own after a successful write, so that
 * a later start can go on with it.
 */
import type { LogService, StorageService } from './types';

/**
 * Runs from least to most important; evict relies on this order.
 */
export const PRIORITIES = ['low', 'medium', 'default', 'high', 'critical'] as const;
const INDEX_KEY = '_key_priority_hash';
const RETRIES = 4;

export type Priority = (typeof PRIORITIES)[number];

interface Entry {
  key: string;
  len: number;
}

type Index = Partial<Record<Priority, Entry[]>>;

/** Keeps a list of all keys by priority, so that a write into a full storage can push out a lesser entry. */
export class ManagedStorage {
  private index: Index;

  constructor(private readonly framework: LogService & StorageService) {
    this.index = readIndex();
  }

  write(key: string, text: string, level: Priority = 'default'): boolean {
    // Tries up to five times, the first attempt and four retries, with at most one entry pushed
    // out after each refusal.
    for (let triesLeft = RETRIES; ; triesLeft--) {
      try {
        localStorage.setItem(key, text);
        this.index[level] = [...this.others(level, key), { key, len: text.length }];
        // Within the same try, so that an index that doesn't fit also makes room and starts the
        // write over.
        localStorage.setItem(INDEX_KEY, JSON.stringify(this.index));
        return true;
      } catch (error) {
        // Deleting entries helps against a full storage and nothing else, so other errors end the
        // attempt at once.
        if ((error as Error).name !== 'QuotaExceededError') return false;
        this.evict(level);
        if (triesLeft === 0) return false;
        this.framework.log(
          `LocalStorage :: Re-attempting to write value under ${key}. ( ${triesLeft - 1} tries left )`,
        );
      }
    }
  }

  forget(key: string): void {
    for (const level of PRIORITIES) this.index[level] = this.others(level, key);
  }

  clear(): void {
    this.index = {};
  }

  /** Pushes out the longest entry of the lowest priority below the writer's. The next write stores the index. */
  private evict(writer: Priority): void {
    // For a `default` writer these are `low` and `medium`; a `low` writer has nobody to push out.
    const lower = PRIORITIES.slice(0, PRIORITIES.indexOf(writer));
    const level = lower.find((name) => this.index[name]?.length);
    if (!level) return;
    const { key } = this.index[level]!.reduce((longest, entry) =>
      entry.len >= longest.len ? entry : longest,
    );
    // Deletes through the framework, not directly, so that observers hear of the loss and the
    // index forgets the key.
    this.framework.deleteItem(key);
    this.framework.log(`LocalStorage :: Evicted ${key} from LocalStorage`);
  }

  private others(level: Priority, key: string): Entry[] {
    return (this.index[level] ?? []).filter((entry) => entry.key !== key);
  }
}

function readIndex(): Index {
  try {
    const index = JSON.parse(localStorage.getItem(INDEX_KEY) ?? '{}');
    // Unreadable or missing text means an empty index; entries stored earlier are then unknown and
    // can't be pushed out.
    return typeof index === 'object' && index !== null ? index : {};
  } catch {
    return {};
  }
}
