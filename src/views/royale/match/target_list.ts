import { shouldDisableAnimations } from '../../../app/controller/format';
import type { Id } from '../../../contract/royale_match';
import { QorLanguage } from '../../../plugins/qor_language';
import { draw, html, Markup, parse } from '../../../ui/markup';
import { flash } from './flash';
import type { Row } from './match';

/** In milliseconds. */
const GLIDE = 100;
/** More new rows than that, and the list is drawn in one go. */
const MANY = 5;

interface Drawn {
  row: Row;
  element: HTMLElement;
}

/**
 * The fight list on the page. A hundred rows stand there, and a message touches only those that it changes. Whoever
 * looks at it finds each row where it was: nobody slips under the finger when somebody else falls.
 */
export class TargetList {
  private rows: readonly Row[] = [];
  private readonly drawn = new Map<Id, Drawn>();
  /** They are out, and keep their places as long as these are in sight. */
  private fallen: HTMLElement[] = [];
  private marked?: HTMLElement;
  private restedAt = 0;

  constructor(private readonly list: HTMLElement) {}

  draw(rows: readonly Row[]): void {
    if (rows === this.rows) return;
    this.rows = rows;
    if (rows.filter(({ id }) => !this.drawn.has(id)).length > MANY) this.drawAll(rows);
    else this.drawChanged(rows);
  }

  mark(selected: Id | undefined): void {
    const element = selected === undefined ? undefined : this.find(selected);
    const { marked: before } = this;
    if (element === before) return;
    setMark(before, false);
    setMark(element, true);
    this.marked = element;
    // Whoever looks elsewhere isn't called away when others have killed the target.
    if (element && before && this.sees(before)) this.reveal(selected!);
  }

  /** Once the list stands still, the fallen leave it who can't be seen any more. */
  tidy(): void {
    if (this.fallen.length === 0) return;
    const { scrollTop } = this.list;
    const rests = scrollTop === this.restedAt;
    this.restedAt = scrollTop;
    if (rests) this.take(this.fallen.filter((row) => !this.sees(row)));
  }

  /** All of them leave it: the living stand side by side again. */
  closeRanks(): void {
    if (this.fallen.length > 0) this.take(this.fallen);
  }

  find(id: Id): HTMLElement | undefined {
    return this.drawn.get(id)?.element;
  }

  private sees(row: Element): boolean {
    const [seen, at] = rectsOf(this.list, row);
    return at.bottom > seen.top && at.top < seen.bottom;
  }

  private take(rows: HTMLElement[]): void {
    const above = rows.filter(this.isAbove());
    for (const row of rows) if (!above.includes(row)) row.remove();
    this.keepInPlace(() => {
      for (const row of above) row.remove();
    });
    this.fallen = this.fallen.filter(({ isConnected }) => isConnected);
  }

  /** Tells what stands above the target, or above all that is in sight where the target isn't. */
  private isAbove(): (row: Element) => boolean {
    const { marked, list } = this;
    const { top } = (marked && this.sees(marked) ? marked : list).getBoundingClientRect();
    return (row) => row.getBoundingClientRect().top < top;
  }

  /** Changes what stands above, and leaves the rest where it is: not every web view sees to that. */
  private keepInPlace(change: () => void): void {
    const { list } = this;
    const { scrollTop, scrollHeight } = list;
    change();
    const grown = list.scrollHeight - scrollHeight;
    if (grown !== 0) this.restedAt = list.scrollTop = scrollTop + grown;
  }

  /** Scrolls no further than it takes to see the row, and quickly: a held button goes on. */
  reveal(id: Id): void {
    const { list } = this;
    const row = this.find(id)!;
    const [seen, at] = rectsOf(list, row);
    const above = Math.min(0, at.top - seen.top);
    const below = Math.max(0, at.bottom - seen.bottom);
    if (above + below === 0) return;
    const from = list.scrollTop;
    const began = performance.now();
    const glide = (now: number) => {
      const done = shouldDisableAnimations() ? 1 : Math.min(1, Math.max(0, now - began) / GLIDE);
      list.scrollTop = from + done * (above + below);
      if (done < 1 && this.marked === row) requestAnimationFrame(glide);
    };
    glide(began);
  }

  private drawAll(rows: readonly Row[]): void {
    draw(this.list, new Markup(rows.map(markup).join('')));
    this.drawn.clear();
    this.fallen = [];
    for (const [index, row] of rows.entries()) {
      this.drawn.set(row.id, { row, element: this.list.children[index] as HTMLElement });
    }
  }

  private drawChanged(rows: readonly Row[]): void {
    const gone = new Set(this.drawn.keys());
    let above: Element | undefined;
    for (const row of rows) {
      gone.delete(row.id);
      const before = this.drawn.get(row.id);
      const element = before?.row === row ? before.element : this.drawRow(row, before, above);
      above = element;
    }
    for (const id of gone) {
      const element = this.find(id)!;
      element.inert = true;
      this.fallen.push(element);
      this.drawn.delete(id);
    }
  }

  private drawRow(row: Row, before: Drawn | undefined, above: Element | undefined): HTMLElement {
    if (before && !row.loot && !before.row.loot) {
      const lost = before.row.health - row.health;
      // Of a hundred who bleed, the player minds one.
      if (lost > 0 && before.element === this.marked) showHit(before.element, lost);
      write(before.element, row);
      before.row = row;
      return before.element;
    }
    const element = parse(markup(row))[0] as HTMLElement;
    this.drawn.set(row.id, { row, element });
    if (before) {
      before.element.replaceWith(element);
      if (this.marked === before.element) this.marked = element;
    } else this.insert(element, above);
    return element;
  }

  private insert(element: HTMLElement, above: Element | undefined): void {
    if (!above) this.list.prepend(element);
    else if (this.isAbove()(above)) this.keepInPlace(() => above.after(element));
    else above.after(element);
  }
}

const rectsOf = (...elements: [Element, Element]) =>
  elements.map((element) => element.getBoundingClientRect()) as [DOMRect, DOMRect];

function setMark(element: Element | undefined, selected: boolean): void {
  element?.classList.toggle('selected', selected);
  element?.setAttribute('aria-checked', String(selected));
}

function showHit(element: Element, lost: number): void {
  const hit = element.querySelector('.br-hit')!;
  hit.textContent = `-${lost}`;
  flash(hit, 'br-hit-lands');
}

function write(
  element: HTMLElement,
  { healthPercent, isRival, isEvading }: Exclude<Row, { loot: object }>,
): void {
  const health = element.querySelector<HTMLElement>('.br-game-target-health-bar-inner')!;
  const width = `${healthPercent}%`;
  if (health.style.width !== width) health.style.width = width;
  element.querySelector('.br-game-target-rival')?.toggleAttribute('hidden', !isRival);
  element.querySelector('.br-evading-target-container')!.toggleAttribute('hidden', !isEvading);
}

function markup(row: Row): Markup {
  if (!row.loot) {
    return html('battle_royale_target_row_template', QorLanguage.extend('battle_royale_game', { ...row }));
  }
  const texts = QorLanguage.getDictionary('battle_royale_kill');
  const loot = (['lootchests', 'medkits', 'items'] as const)
    .filter((kind) => row.loot[kind] > 0)
    .map((kind) => `+${row.loot[kind]} ${texts[kind]}`)
    .join(', ');
  return html(
    'battle_royale_kill_target_result_template',
    QorLanguage.extend('battle_royale_kill', { ...row, loot }),
  );
}
