// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../../phone';
import { createFramework } from '../facade';
import type { NetworkKey } from '../types';
import { SavedSignIns } from './saved_sign_ins';

const phone = vi.hoisted(() => ({}) as { keychain: Phone['keychain'] });
vi.mock('../../phone', () => ({ phone }));

let entries: Map<string, string>;
/** Calls of the keychain that still work. The next one fails, or the app is killed in it. */
let left: number;
let killed: (() => void) | undefined;

beforeEach(() => {
  localStorage.clear();
  entries = new Map();
  left = Number.POSITIVE_INFINITY;
  killed = undefined;
  phone.keychain = {
    get: (key) => call(() => entries.get(key) ?? false),
    set: (key, _service, value) => call(() => void entries.set(key, value)),
    remove: (key) => call(() => void entries.delete(key)),
  };
});

async function call<T>(effect: () => T): Promise<T> {
  if (left-- > 0) return effect();
  if (!killed) throw new Error('keychain locked');
  killed();
  return new Promise(() => {});
}

/** What the next start of the app finds. */
const open = () => new SavedSignIns(createFramework());
const tokens = async (saved = open()) =>
  Object.values(await saved.read())
    .map((entry) => entry.response.access_token)
    .join();
const signIn = (network: NetworkKey, token: string, saved = open()) =>
  saved.change((record) => {
    record[network] = { network, response: { access_token: token }, ts: 1 };
  });

test('the keychain takes the record over; local storage keeps no token', async () => {
  localStorage.setItem('saved_auth', '{"fb": {"network": "fb", "response": {"access_token": "f"}, "ts": 1}}');
  await signIn('gg', 'g');
  expect(await tokens()).toBe('f,g');
  expect(JSON.stringify(localStorage)).not.toContain('access_token');
});

test('an entry of an earlier install is deleted, not used', async () => {
  await signIn('gg', 'g');
  localStorage.clear();
  expect(await tokens()).toBe('');
  expect(entries.size).toBe(0);
});

test('clearing the storage clears the keychain too', async () => {
  await signIn('gg', 'g');
  createFramework().clearLocalStorage();
  await vi.waitFor(() => expect(entries.size).toBe(0));
});

test.each([0, 1, 2])('a keychain that fails after %d calls loses no sign-in', async (calls) => {
  await signIn('fb', 'f');
  left = calls;
  await signIn('gg', 'g');
  left = Number.POSITIVE_INFINITY;
  expect(await tokens()).toBe('f,g');
  await signIn('aa', 'a');
  expect(await tokens()).toBe('f,g,a');
  expect(JSON.stringify(localStorage)).not.toContain('access_token');
});

test('an app killed while it writes comes back signed in', async () => {
  for (let calls = 0; ; calls++) {
    localStorage.clear();
    localStorage.setItem(
      'saved_auth',
      '{"fb": {"network": "fb", "response": {"access_token": "f"}, "ts": 1}}',
    );
    left = calls;
    const end = await Promise.race([
      signIn('gg', 'g').then(() => 'done'),
      new Promise<void>((resolve) => {
        killed = resolve;
      }),
    ]);
    left = Number.POSITIVE_INFINITY;
    expect(await tokens()).toMatch(/^f/);
    if (end === 'done') break;
  }
});

test('a sign-out is the last word, also right after a sign-in', async () => {
  const saved = open();
  signIn('gg', 'g', saved);
  await saved.clear();
  expect(await tokens()).toBe('');
  expect(entries.size).toBe(0);
});
