/*
 * Keeps one shared object per key and builds it on first demand. `fetchObject` looks in the store
 * first and falls back on `newObject`, which finds the class by name through the framework.
 * Failures give `false` and a log line instead of an exception, so callers must test the result.
 */
import type { Classes, ClassName, SharedObjects } from '../registry';
import type { LogService, ObjectService, UtilityService } from './types';

/** Objects that screens share, by key. */
export class ObjectManager implements ObjectService {
  private objects: Partial<SharedObjects> = {};

  constructor(private readonly framework: LogService & UtilityService) {}

  /** A class name creates the object when there is none yet. */
  fetchObject<K extends keyof SharedObjects>(key: K, className?: ClassName): SharedObjects[K] | false {
    const stored = this.objects[key];
    if (stored) return stored;
    if (!className) {
      this.framework.log(
        `ObjectManager :: Could not fetch object with key "${key}". Object Class not provided`,
      );
      return false;
    }
    // A failed creation is not stored, so the next fetch with a class name tries again.
    const created = this.newObject(className) as SharedObjects[K] | false;
    if (created) this.objects[key] = created;
    return created;
  }

  newObject<K extends ClassName>(className: K): InstanceType<Classes[K]> | false {
    const found = this.framework.parseNameSpaces(className);
    // The constructor gets no arguments.
    if (typeof found === 'function') return new found();
    this.framework.log(`ObjectManager :: Could not create object with class "${className}".`);
    return false;
  }

  storeObject<K extends keyof SharedObjects>(key: K, object: SharedObjects[K]): void {
    // The new object wins; code that already holds the old one keeps using it.
    if (this.objects[key]) {
      this.framework.log(
        `ObjectManager :: Warning - Overwriting the value currently stored under the key: "${key}".`,
      );
    }
    this.objects[key] = object;
  }

  deleteObject(key: string): void {
    delete this.objects[key as keyof SharedObjects];
  }

  resetObjects(): void {
    // Objects are only forgotten here, none of their methods is called.
    this.objects = {};
  }
}
