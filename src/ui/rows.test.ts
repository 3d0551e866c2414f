// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { adoptFramework } from '../plugins/framework';
import { QorView, type Taps } from '../plugins/qor_view';
import { Markup } from './markup';
import { type RowView, redrawRow, removeRow, rows } from './rows';

class Row extends QorView implements RowView {
  override events: Taps<Row> = { 'click b': 'tapped' };
  tapped = vi.fn();

  constructor(
    private readonly id: number,
    public text = String(id),
  ) {
    super();
  }

  markup(): Markup {
    return new Markup(`<li id="row_${this.id}"><b>${this.text}</b></li>`);
  }
}

const list = () => document.getElementById('list')!;
const texts = () => Array.from(list().children, (row) => row.textContent);
const tap = (id: number) => document.querySelector<HTMLElement>(`#row_${id} b`)?.click();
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

test('row views answer taps on their row and live as long as it stands there', () => {
  const [one, two, again, three] = [1, 2, 2, 3].map((id) => new Row(id)) as [Row, Row, Row, Row];
  rows('list', [one], (row) => row);
  rows('list', [two], (row) => row, { append: true });
  const element = list().lastElementChild;
  tap(2);
  expect([one, two].map((row) => row.tapped.mock.calls.length)).toEqual([0, 1]);

  rows('list', [again, three], (row) => row);
  tap(2);
  expect(list().firstElementChild).toBe(element);
  expect([two, again].map((row) => row.tapped.mock.calls.length)).toEqual([1, 1]);
  expect([one, two, again, three].map((row) => row.cleaned)).toEqual([true, true, false, false]);

  document.body.innerHTML = '<ul id="other"></ul>';
  rows('other', [], plain);
  expect([again, three].map((row) => row.cleaned)).toEqual([true, true]);
});

test('one row is redrawn in place, by its own view or another, and removed', () => {
  const [one, two, other] = [1, 2, 2].map((id) => new Row(id)) as [Row, Row, Row];
  rows('list', [one, two], (row) => row, { empty: nobody });
  two.text = 'sold';
  redrawRow(two.el, two);
  tap(2);
  expect([texts(), two.tapped.mock.calls.length, two.cleaned]).toEqual([['1', 'sold'], 1, false]);
  redrawRow('row_2', other);
  tap(2);
  expect([texts(), other.tapped.mock.calls.length, two.cleaned]).toEqual([['1', '2'], 1, true]);

  removeRow('row_1');
  expect([texts(), one.cleaned]).toEqual([['2'], true]);
  removeRow('row_2');
  expect(texts()).toEqual(['Nobody']);
  redrawRow('row_2', one);
});
