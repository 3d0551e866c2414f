// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { QorView, type Taps } from '../plugins/qor_view';
import { Markup } from './markup';
import { type RowView, rows } from './rows';

class Row extends QorView implements RowView {
  override events: Taps<Row> = { 'click b': 'tapped' };
  override clean = vi.fn(super.clean);
  tapped = vi.fn();

  constructor(private readonly id: number) {
    super();
  }

  markup(): Markup {
    return new Markup(`<li><b id="row_${this.id}">${this.id}</b></li>`);
  }
}

const list = () => document.getElementById('list')!;

beforeEach(() => {
  document.body.innerHTML = '<ul id="list">old</ul>';
});

test('a list is drawn whole, a further page joins it, an empty one says so', () => {
  const draw = (id: number) => new Markup(`<li>${id}</li>`);
  rows('list', [1, 2], draw);
  rows('list', [3], draw, { append: true });
  expect(list().innerHTML).toBe('<li>1</li><li>2</li><li>3</li>');
  rows('list', [], draw, { empty: new Markup('<p>Nobody</p>') });
  expect(list().innerHTML).toBe('<p>Nobody</p>');
  rows('nowhere', [1], draw);
});

test('row views take their element and are released with the next list, or when theirs has left the page', () => {
  const [one, two, three, four] = [1, 2, 3, 4].map((id) => new Row(id)) as [Row, Row, Row, Row];
  rows('list', [one], (row) => row);
  rows('list', [two], (row) => row, { append: true });
  document.getElementById('row_2')!.click();
  expect([one, two].map((row) => row.tapped.mock.calls.length)).toEqual([0, 1]);
  expect(one.clean).not.toHaveBeenCalled();

  rows('list', [three], (row) => row);
  expect([one, two].every((row) => row.cleaned)).toBe(true);
  expect(list().children).toHaveLength(1);

  document.body.innerHTML = '<ul id="other"></ul>';
  rows('other', [four], (row) => row);
  expect([three, four].map((row) => row.cleaned)).toEqual([true, false]);
});
