// @vitest-environment jsdom
import { Blob } from 'node:buffer';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../../phone';
import { Disk } from '../../phone/test_disk';
import { createFramework } from '../facade';
import type { NetworkKey } from '../types';
import { SavedSignIns } from './saved_sign_ins';

/**
 * `vi.mock` runs before the imports, so the object it hands out has to be made in `vi.hoisted`.
 * Dropping `readonly` lets each test swap or remove a service.
 */
const phone = vi.hoisted(() => ({}) as { -readonly [Service in keyof Phone]: Phone[Service] });
vi.mock('../../phone', () => ({ phone }));

let disk: Disk;
let entries: Map<string, string>;
/** Calls of the keychain that still work. */
let left: number;

beforeEach(() => {
  vi.stubGlobal('Blob', Blob);
  localStorage.clear();
  disk = new Disk();
  phone.files = disk;
  entries = new Map();
  // Infinity minus one is still Infinity: the keychain works until a test sets a number.
  left = Number.POSITIVE_INFINITY;
  phone.keychain = {
    get: (key) => call(() => entries.get(key) ?? false),
    set: (key, _service, value) => call(() => void entries.set(key, value)),
    remove: (key) => call(() => void entries.delete(key)),
  };
});

/**
 * Being async, it turns the throw into a rejection, as a real keychain call would fail.
 */
async function call<T>(effect: () => T): Promise<T> {
  if (left-- > 0) return effect();
  throw new Error('keychain locked');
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
/**
 * A token found in here has leaked out of the keychain.
 */
const outsideKeychain = () => JSON.stringify([localStorage, ...disk.entries]);

const EARLIER = '{"fb": {"network": "fb", "response": {"access_token": "f"}, "ts": 1}}';

test.each(['with', 'without'])(
  'a phone %s a keychain keeps a sign-in that local storage lost',
  async (has) => {
    if (has === 'without') phone.keychain = undefined;
    await signIn('gg', 'g');
    localStorage.clear();
    expect(await tokens()).toBe('g');
    // With a keychain the file stays as an empty record, the sign that the entry is this install's
    // own; without one it holds the tokens.
    expect(outsideKeychain().includes('access_token')).toBe(has === 'without');
  },
);

// The first change reads the old record from local storage, writes it to its new place along with
// `g`, and only then deletes the old key.
test.each(['with', 'without'])('a phone %s a keychain takes over what earlier clients saved', async (has) => {
  if (has === 'without') phone.keychain = undefined;
  localStorage.setItem('saved_auth', EARLIER);
  await signIn('gg', 'g');
  expect(await tokens()).toBe('f,g');
  expect(JSON.stringify(localStorage)).not.toContain('access_token');
});

test('the keychain entry of an earlier client is known by its mark', async () => {
  // No file exists yet, so without this mark the entry would count as a leftover and be removed.
  localStorage.setItem('saved_auth_in_keychain', 'true');
  entries.set('saved_auth', EARLIER);
  expect(await tokens()).toBe('f');
});

test('an entry of an earlier install is deleted, not used', async () => {
  await signIn('gg', 'g');
  // Reinstalling takes the file away but not the keychain entry.
  disk.entries.clear();
  expect(await tokens()).toBe('');
  expect(entries.size).toBe(0);
});

test('clearing the storage clears the keychain too', async () => {
  await signIn('gg', 'g');
  createFramework().clearLocalStorage();
  // The keychain may be emptied after the call has returned, so the test polls for it.
  await vi.waitFor(() => expect(entries.size).toBe(0));
  expect(await tokens()).toBe('');
});

// The second sign-in makes two keychain calls: 0 breaks its get, 1 its set, and 2 breaks neither.
// After a failure `g` waits in the file, and reading merges it with the `f` of the keychain.
test.each([0, 1, 2])('a keychain that fails after %d calls loses no sign-in', async (calls) => {
  await signIn('fb', 'f');
  left = calls;
  await signIn('gg', 'g');
  left = Number.POSITIVE_INFINITY;
  expect(await tokens()).toBe('f,g');
  // With the keychain back, this change moves what waited in the file into it and empties the
  // file.
  await signIn('aa', 'a');
  expect(await tokens()).toBe('f,g,a');
  expect(outsideKeychain()).not.toContain('access_token');
});

test.each(['with', 'without'])(
  'killed while it writes, a phone %s a keychain stays signed in',
  async (has) => {
    const { keychain } = phone;
    // Each round kills the disk at a later point, until one sign-in finishes before its kill and
    // ends the loop.
    for (let killAt = 1; ; killAt++) {
      disk = new Disk();
      Object.assign(phone, { files: disk, keychain: has === 'with' ? keychain : undefined });
      localStorage.setItem('saved_auth', EARLIER);
      disk.killAt = killAt;
      const killed = new Promise<void>((resolve) => {
        disk.killed = resolve;
      });
      const done = await Promise.race([killed, signIn('gg', 'g').then(() => true)]);
      disk.killAt = Number.POSITIVE_INFINITY;
      // The new `g` may be lost with the kill, but the earlier `f` must never be.
      expect(await tokens(), `killed at ${killAt}`).toMatch(/^f/);
      if (done) break;
    }
  },
);

test('a sign-out is the last word, also right after a sign-in', async () => {
  const saved = open();
  // It isn't awaited on purpose: `clear` has to queue behind it, which works only within one
  // SavedSignIns, as each has its own queue.
  signIn('gg', 'g', saved);
  await saved.clear();
  expect(await tokens()).toBe('');
  expect(entries.size).toBe(0);
});

test('a disk that fails keeps nobody from signing out', async () => {
  const saved = open();
  await signIn('gg', 'g', saved);
  disk.exists = () => Promise.reject('broken');
  // Despite the broken disk, `clear` must still give the record and go on to the keychain.
  expect(Object.keys(await saved.clear())).toEqual(['gg']);
  expect(entries.size).toBe(0);
});

test('a browser keeps sign-ins in its local storage', async () => {
  // The missing keychain makes `change` fall back to open storage, which without files is local
  // storage.
  phone.files = undefined;
  phone.keychain = undefined;
  await signIn('fb', 'f');
  expect(await tokens()).toBe('f');
});
