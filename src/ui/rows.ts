import type { List } from '../contract/values';
import { framework } from '../plugins/framework';
import { listOf } from '../plugins/given';
import { exceptTimes, setClocks } from './clocks';
import { keepFocus } from './keep_focus';
import { draw, drawLast, find, Markup, parse, type Target } from './markup';

interface Options {
  /** A further page: the rows that stand there stay. */
  append?: boolean;
  /** Shown in place of rows when there are none, also after the last one was removed. */
  empty?: Markup;
}

const lists = new WeakMap<Element, { empty?: Markup; bare: boolean }>();

/** The markup of rows that still look like it. */
const untouched = new WeakMap<Node, string>();
let changes: MutationObserver | undefined;

/** For lists that are drawn without `rows`. What can't be drawn costs only itself. */
export function drawEach<T, Drawn>(
  records: List<T> | undefined,
  row: (record: T, index: number) => Drawn,
): Drawn[] {
  return listOf(records).flatMap((record, index) => {
    try {
      return [row(record, index)];
    } catch (error) {
      framework.err('DrovekMobile :: Unable to draw a row', error);
      return [];
    }
  });
}

/**
 * Draws a list with one insertion: each row is one element, or empty. Drawn again it looks like new, whatever taps have
 * changed, but rows that would look the same stay.
 */
export function rows<T>(
  container: Target,
  records: List<T> | undefined,
  row: (record: T, index: number) => Markup,
  { append = false, empty }: Options = {},
): void {
  const list = find(container);
  if (!list) return;
  const before = lists.get(list);
  const joining = append && !before?.bare;
  const seen = drawEach(records, (record, index) => write(row(record, index))).filter(({ text }) => text);
  const refocus = keepFocus(list);
  const elements = joining ? add(list, seen) : renew(list, seen);
  refocus();
  for (let index = 0; index < elements.length; index++) take(elements[index]!, seen[index]!);

  const bare = !list.firstElementChild;
  if (bare && empty) draw(list, empty);
  lists.set(list, { bare, empty: empty ?? (append ? before?.empty : undefined) });
  watch(list);
}

/** Draws one row anew in its place: what was bought, a gift that was taken, an alert that got its answer. */
export function redrawRow(target: Target, next: Markup): void {
  const row = find(target);
  const written = write(next);
  const fresh = parse(joined([written]))[0];
  if (!row || !fresh) return;
  const refocus = keepFocus(row);
  row.replaceWith(fresh);
  take(fresh, written);
  refocus();
}

/** Takes one row off its list. To take it back after a refusal, let it be `hidden` until the answer is there. */
export function removeRow(target: Target): void {
  const row = find(target);
  const list = row?.parentElement;
  if (!row || !list) return;
  row.remove();
  const { empty } = lists.get(list) ?? {};
  if (!empty || list.firstElementChild) return;
  draw(list, empty);
  lists.set(list, { empty, bare: true });
}

interface Written {
  text: string;
  /** The text, whatever time its clocks are set to. */
  look: string;
}

function write(row: Markup): Written {
  const text = String(row);
  return { text, look: exceptTimes(text) };
}

const joined = (rows: Written[]): Markup => new Markup(rows.map(({ text }) => text).join(''));

function take(element: Element, { text, look }: Written): void {
  if (look !== text) setClocks(element, text);
  untouched.set(element, look);
}

function add(list: Element, rows: Written[]): Element[] {
  const count = list.children.length;
  drawLast(list, joined(rows));
  return [...list.children].slice(count);
}

/** Puts into the list only what doesn't stand there yet. */
function renew(list: Element, rows: Written[]): Element[] {
  forget(changes?.takeRecords() ?? []);
  const standing = new Map<string | undefined, Element[]>();
  for (const row of list.children) {
    const look = untouched.get(row);
    const alike = standing.get(look);
    if (alike) alike.push(row);
    else standing.set(look, [row]);
  }
  const kept = rows.map(({ look }) => standing.get(look)?.shift());
  if (!kept.some(Boolean)) {
    list.textContent = '';
    return add(list, rows);
  }

  const fresh = parse(joined(rows.filter((_, index) => !kept[index]))).values();
  const next = kept.map((row) => row ?? fresh.next().value!);

  const staying = new Set<Node>(next);
  for (const node of [...list.childNodes]) if (!staying.has(node)) node.remove();
  let place = list.firstElementChild;
  for (const row of next) {
    if (row === place) place = place.nextElementSibling;
    else list.insertBefore(row, place);
  }
  return next;
}

function watch(list: Element): void {
  changes ??= new MutationObserver(forget);
  changes.observe(list, { subtree: true, childList: true, attributes: true, characterData: true });
  // What players type and tick changes no markup.
  list.addEventListener('input', noticeInput);
}

const noticeInput = (event: Event): void => forget([{ target: event.target as Node }]);

/** What changed is redrawn the next time, but for the time that clocks show. */
function forget(changed: { target: Node }[]): void {
  for (const { target } of changed) {
    if (target instanceof Element && target.hasAttribute('data-seconds')) continue;
    for (let node: Node | null = target; node; node = node.parentNode) untouched.delete(node);
  }
}
