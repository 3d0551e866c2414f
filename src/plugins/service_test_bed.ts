import { vi } from 'vitest';
import type { Callback, Framework, Target } from '../framework/types';

/** A framework for tests of the service modules: its storage is a map that can be full. */
export function testBed(target: Target = 'android', config: Record<string, unknown> = {}) {
  const stored = new Map<string, string>();
  const bed = {
    stored,
    full: false,
    err: vi.fn(),
    notify: vi.fn(),
    subscribe: vi.fn(),
    framework: null as unknown as Framework,
  };
  bed.framework = {
    log: () => {},
    err: bed.err,
    notify: bed.notify,
    subscribe: bed.subscribe,
    config: (key: string) => config[key] ?? false,
    currentTarget: () => target,
    generateUUID: () => 'uuid',
    getObject: (key: string) => JSON.parse(stored.get(key) ?? 'false'),
    writeObject(key: string, value: unknown) {
      if (!bed.full) stored.set(key, JSON.stringify(value));
      return !bed.full;
    },
    deleteItem: (key: string) => void stored.delete(key),
  } as Partial<Framework> as Framework;
  return bed;
}

export function testCallback() {
  const execute = vi.fn();
  return Object.assign({ execute, disable() {}, destroy() {} } satisfies Callback, { execute });
}
