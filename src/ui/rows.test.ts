// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { adoptFramework } from '../plugins/framework';
import { Markup } from './markup';
import { redrawRow, removeRow, rows } from './rows';

const list = () => document.getElementById('list')!;
const texts = () => Array.from(list().children, (row) => row.textContent);
const plain = (text: string | number) => new Markup(`<li>${text}<input type="checkbox"></li>`);
const nobody = new Markup('<p>Nobody</p>');

beforeEach(() => {
  document.body.innerHTML = '<ul id="list">old</ul>';
});

test('a list is drawn whole, a further page joins it, an empty one says so until a row comes', () => {
  rows('list', [1, 2], plain);
  rows('list', [3], plain, { append: true });
  expect(texts()).toEqual(['1', '2', '3']);
  rows('list', [], plain, { empty: nobody });
  expect(list().innerHTML).toBe('<p>Nobody</p>');
  rows('list', [4], plain, { append: true });
  expect(texts()).toEqual(['4']);
  removeRow(list().firstElementChild);
  expect(texts()).toEqual(['Nobody']);
  rows('nowhere', [1], plain);
});

test('a row that cannot be drawn costs only itself', () => {
  const err = vi.fn();
  adoptFramework({ err } as never);
  rows('list', [{ name: 'Ada' }, null, { name: 'Bricks' }], (player) => plain(player!.name));
  expect([texts(), err.mock.calls.length]).toEqual([['Ada', 'Bricks'], 1]);
});

test.each([
  ['abcd', 'abcd', 'abcd'],
  ['abcd', 'abXd', 'abd'],
  ['abcd', 'bd', 'bd'],
  ['abcd', 'XabYcdZ', 'abcd'],
  ['abcd', 'dbac', 'abcd'],
  ['aab', 'aba', 'aab'],
  ['abcd', 'XYZ', ''],
])('%s drawn again as %s keeps %s', (before, after, kept) => {
  rows('list', [...before], plain);
  const standing = new Set(list().children);
  rows('list', [...after], plain);
  expect(texts().join('')).toBe(after);
  const stayed = Array.from(list().children).filter((row) => standing.has(row));
  expect(
    stayed
      .map((row) => row.textContent)
      .sort()
      .join(''),
  ).toBe(kept);
});

test('what taps have changed looks like new in a list drawn again', () => {
  rows('list', [...'abcd'], plain);
  const fresh = list().innerHTML;
  const [hidden, busy, ticked] = list().children as unknown as HTMLElement[];
  hidden!.hidden = true;
  busy!.append('!');
  ticked!.querySelector('input')!.click();
  rows('list', [...'abcd'], plain);
  expect(list().innerHTML).toBe(fresh);
  expect(list().querySelector(':checked')).toBeNull();
});

test('one row is redrawn in place, and removed', () => {
  rows('list', [1, 2], plain, { empty: nobody });
  redrawRow(list().lastElementChild, plain('sold'));
  expect(texts()).toEqual(['1', 'sold']);
  removeRow(list().firstElementChild);
  expect(texts()).toEqual(['sold']);
  removeRow(list().firstElementChild);
  expect(texts()).toEqual(['Nobody']);
  redrawRow('row_2', plain(2));
});
