import type { QorView } from '../plugins/qor_view';
import { hideTimes, passTimes, showTimes } from './clocks';
import { draw, drawLast, find, Markup, parse, type Target } from './markup';

/** A row with taps or a model of its own. */
export interface RowView extends QorView {
  markup(): Markup;
}

/** Its markup is one element, which a view then takes. */
type Row = Markup | RowView;

interface Options {
  /** A further page: the rows that stand there stay. */
  append?: boolean;
  /** Shown in place of rows when there are none, also after the last one was removed. */
  empty?: Markup;
}

const lists = new WeakMap<Element, { empty?: Markup; bare: boolean }>();
const views = new Map<Element, RowView>();

/**
 * Draws a list with one insertion. Drawn again it looks like new, whatever taps have changed, but rows that would look
 * the same stay. A row's view is released with the next drawing, or once the row has left the page.
 */
export function rows<T>(
  container: Target,
  records: T[],
  row: (record: T, index: number) => Row,
  { append = false, empty }: Options = {},
): void {
  const list = find(container);
  if (!list) return;
  const before = lists.get(list);
  const joining = append && !before?.bare;
  for (const old of views.keys()) {
    if (!old.isConnected || (!joining && old.parentElement === list)) release(old);
  }

  const made = records.map(row);
  const markup = new Markup(made.map(markupOf).join(''));
  const bare = made.length === 0 && !joining;
  if (joining) drawLast(list, markup);
  else if (bare || !before) draw(list, bare && empty ? empty : markup);
  else renew(list, parse(markup));
  showTimes(list);
  lists.set(list, { bare, empty: empty ?? (append ? before?.empty : undefined) });

  const first = list.children.length - made.length;
  for (const [index, each] of made.entries()) take(list.children[first + index], each);
}

/** Draws one row anew in its place: what was bought, a gift that was taken, an alert that got its answer. */
export function redrawRow(target: Target, next: Row): void {
  const row = find(target);
  const fresh = parse(markupOf(next)).firstElementChild;
  if (!row || !fresh) return;
  if (views.get(row) === next) views.delete(row);
  else release(row);
  showTimes(fresh);
  row.replaceWith(fresh);
  take(fresh, next);
}

/** Takes one row off its list. To take it back after a refusal, let it be `hidden` until the answer is there. */
export function removeRow(target: Target): void {
  const row = find(target);
  const list = row?.parentElement;
  if (!row || !list) return;
  release(row);
  row.remove();
  const { empty } = lists.get(list) ?? {};
  if (!empty || list.firstElementChild) return;
  draw(list, empty);
  lists.set(list, { empty, bare: true });
}

const markupOf = (row: Row): Markup => (row instanceof Markup ? row : row.markup());

function take(element: Element | undefined, row: Row): void {
  if (element && !(row instanceof Markup)) views.set(element, row.setElement(element));
}

/** The element stays where it is: another view may take it. */
function release(row: Element): void {
  views.get(row)?.setElement(null).clean();
  views.delete(row);
}

/** Only new rows, and those that look different, are put into the page. */
function renew(list: Element, drawn: DocumentFragment): void {
  hideTimes(list);
  hideTimes(drawn);
  const standing = new Map<string, Element[]>();
  for (const row of list.children) {
    const text = row.textContent!;
    const namesakes = standing.get(text);
    if (namesakes) namesakes.push(row);
    else standing.set(text, [row]);
  }
  const next = Array.from(drawn.children, (fresh) => {
    const old = standing.get(fresh.textContent!)?.shift();
    if (!old || !looksLike(old, fresh)) return fresh;
    passTimes(fresh, old);
    return old;
  });
  const staying = new Set(next);
  for (const row of [...list.children]) if (!staying.has(row)) row.remove();
  let place = list.firstElementChild;
  for (const row of next) {
    if (row === place) place = place.nextElementSibling;
    else list.insertBefore(row, place);
  }
}

const looksLike = (row: Element, fresh: Element): boolean =>
  row.isEqualNode(fresh) && filledIn(row) === filledIn(fresh);

/** What players type and tick stands in no markup. */
const filledIn = (row: Element): string =>
  Array.from(row.querySelectorAll<HTMLInputElement>('input, select, textarea'), ({ value, checked }) => [
    value,
    checked,
  ]).join();
