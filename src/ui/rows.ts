import type { QorView } from '../plugins/qor_view';
import { draw, drawLast, find, Markup, type Target } from './markup';

/** A row with taps or a model of its own. Its markup is one element, which the view then takes. */
export interface RowView extends QorView {
  markup(): Markup;
}

interface Options {
  /** A further page: the rows that stand there stay. */
  append?: boolean;
  /** Shown in place of rows when there are none. */
  empty?: Markup;
}

const drawn = new Map<Element, RowView[]>();

/** Draws a list with one insertion. Row views are released with the next list, or once their list left the page. */
export function rows<T>(
  container: Target,
  records: T[],
  row: (record: T, index: number) => Markup | RowView,
  { append = false, empty }: Options = {},
): void {
  const place = find(container);
  if (!place) return;
  for (const [list, views] of drawn) {
    if (list.isConnected && (append || list !== place)) continue;
    drawn.delete(list);
    for (const view of views) view.clean();
  }
  const made = records.map(row);
  const text = made.map((each) => (each instanceof Markup ? each : each.markup())).join('');
  const markup = text || append || !empty ? new Markup(text) : empty;
  const first = append ? place.children.length : 0;
  (append ? drawLast : draw)(place, markup);
  const views = made.flatMap((each, index) =>
    each instanceof Markup ? [] : each.setElement(place.children[first + index] ?? null),
  );
  if (views.length > 0) drawn.set(place, [...(drawn.get(place) ?? []), ...views]);
}
