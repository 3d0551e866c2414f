// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createFramework } from './facade';
import type { Framework } from './types';

let framework: Framework;

beforeEach(() => {
  // The storage outlives a single test, so it is emptied before the new framework first looks at
  // it.
  localStorage.clear();
  framework = createFramework();
  framework.err = vi.fn();
});

afterEach(() => {
  // Puts the real setItem back; a limit left standing would refuse writes in the tests that
  // follow.
  vi.restoreAllMocks();
});

/** A storage that holds no more than so many characters of text. */
function limitStorage(room: number): void {
  // Kept before the spy takes its place, because the mock still has to store whatever fits.
  const setItem = Storage.prototype.setItem;
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    // The entry under the same key doesn't count, as the write replaces it. Names that begin with
    // `_` take no room, so the index of the managed mode can still be stored.
    const others = Object.entries(localStorage).filter(([name]) => name !== key && !name.startsWith('_'));
    const used = others.reduce((sum, [, value]) => sum + value.length, 0);
    if (used + text.length > room && !key.startsWith('_'))
      throw new DOMException('full', 'QuotaExceededError');
    setItem.call(this, key, text);
  });
}

// A null as the stored text means that the write is refused and leaves nothing behind.
test.each<
  [write: (f: Framework) => boolean, stored: string | null, read: (f: Framework) => unknown, value: unknown]
>([
  [(f) => f.writeString('k', ''), '', (f) => f.getString('k'), ''],
  [(f) => f.setFlag('k'), 'true', (f) => f.isFlagSet('k'), true],
  [(f) => f.setFlag('k', 0), 'true', (f) => f.isFlagSet('k'), true],
  [(f) => f.setFlag('k', 'false'), 'false', (f) => f.isFlagSet('k'), false],
  [(f) => f.writeString('k', 'TRUE'), 'TRUE', (f) => f.isFlagSet('k'), false],
  [(f) => f.writeInteger('k', 3.7), '3.7', (f) => f.getInteger('k'), 3],
  [(f) => f.writeInteger('k', '12 apples'), '12 apples', (f) => f.getInteger('k'), 12],
  [(f) => f.writeInteger('k', 'apples'), null, (f) => f.getInteger('k'), false],
  [(f) => f.writeObject('k', null), 'null', (f) => f.getObject('k'), null],
  [(f) => f.writeObject('k', { a: [1] }), '{"a":[1]}', (f) => f.getObject('k'), { a: [1] }],
  [(f) => f.incrementCounter('k', 'x'), '1', (f) => f.getCounterValue('k'), 1],
  [(f) => f.incrementCounter('k', '5') && f.incrementCounter('k'), '6', (f) => f.getCounterValue('k'), 6],
])('%s', (write, stored, read, value) => {
  expect(write(framework)).toBe(stored !== null);
  // The raw text is checked apart from the typed read: 3.7 is stored as it came and cut to 3 on
  // reading.
  expect(localStorage.getItem('k')).toBe(stored);
  expect(read(framework)).toEqual(value);
});

test('an object that is no JSON reads as false and is reported without its text', () => {
  localStorage.setItem('saved_auth', 'S3CRET');
  expect(framework.getObject('saved_auth')).toBe(false);
  expect(framework.getObject('missing')).toBe(false);
  // A missing key is no error, so the one report belongs to the unreadable text.
  expect(framework.err).toHaveBeenCalledTimes(1);
  expect(JSON.stringify(vi.mocked(framework.err).mock.calls)).not.toContain('S3CRET');
});

test('observers hear of changes and deletions first', () => {
  const heard: unknown[] = [];
  framework.watchLocalStorage(['a', 'b'], {
    // Also notes what the storage holds at that moment. The null at the end of an expected change
    // shows that nothing was written yet.
    respondToLocalStorageChange: (...change) => heard.push([...change, localStorage.getItem(change[0])]),
    respondToLocalStorageDeletion: (...deletion) => heard.push(deletion),
  });
  framework.writeObject('a', { n: 1 });
  framework.setFlag('b');
  framework.deleteItem('a');
  // Refused before observers are told, so it adds nothing to the list.
  framework.writeInteger('a', 'apples');
  expect(heard).toEqual([
    ['a', { n: 1 }, false, null],
    ['b', 'true', false, null],
    ['a', '{"n":1}'],
  ]);
});

test('a full storage refuses a write, and is reported once', () => {
  framework.writeString('kept', 'x');
  // The probe has left 4 characters under `test` and `kept` holds 1, so the 13 characters of the
  // next write would make 18.
  limitStorage(10);
  expect(framework.writeString('a', 'much too long')).toBe(false);
  expect(framework.writeObject('b', { also: 'too long' })).toBe(false);
  expect(framework.err).toHaveBeenCalledTimes(1);
  expect(framework.getString('kept')).toBe('x');
});

test('without a usable storage all reads give false and nothing fails', () => {
  localStorage.setItem('k', '5');
  // With no room the probe's own write fails, and even the value stored before is out of reach.
  limitStorage(0);
  expect(framework.isInPrivateMode()).toBe(true);
  expect([framework.getString('k'), framework.getCounterValue('k'), framework.setFlag('k')]).toEqual([
    false,
    0,
    false,
  ]);
  framework.deleteItem('k');
  framework.clearLocalStorage();
  expect(framework.err).not.toHaveBeenCalled();
});

test('in managed mode a write pushes out longer, lesser entries', () => {
  // Has to come before the first access, because the probe picks the mode once.
  framework.extendConfigValues({ env: 'dev', framework_settings: { local_storage_managed_mode: 'true' } });
  // The probe takes 4 characters and two entries take 10,000, so the third is refused and the keys
  // `0` and `1` remain.
  limitStorage(12_000);
  framework.fillLocalStorage('low');
  expect(localStorage.getItem('1')).toHaveLength(5000);

  // 10,004 and 6000 are too much. Of two equally long entries the later one goes, and 5004 + 6000
  // fits.
  expect(framework.writeString('mine', 'y'.repeat(6000))).toBe(true);
  expect(Object.keys(localStorage)).toEqual(expect.arrayContaining(['0', 'mine']));
  expect(localStorage.getItem('1')).toBeNull();
  // Without `0` there are still 6004 characters beside the 11,000, and `mine` has the writer's own
  // priority, so it may not be pushed out.
  expect(framework.writeString('another', 'z'.repeat(11_000))).toBe(false);
  expect(framework.getString('mine')).toHaveLength(6000);
});
