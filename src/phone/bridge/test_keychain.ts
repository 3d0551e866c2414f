import type { Native } from './test_shell';

/** The native half of the keychain plug-in, with one service. */
export function keychain(): Native {
  const kept = new Map<string, string>();
  return {
    'SecureStorage.init': () => null,
    'SecureStorage.keys': () => [...kept.keys()],
    'SecureStorage.get': (_service: string, key: string) => kept.get(key),
    'SecureStorage.set': (_service: string, key: string, value: string) => kept.set(key, value) && key,
    'SecureStorage.remove': (_service: string, key: string) => kept.delete(key) && key,
  };
}
