import { shouldDisableAnimations } from '../../../app/controller/format';
import { QorLanguage } from '../../../plugins/qor_language';
import { draw, html, Markup, parse } from '../../../ui/markup';
import { flash } from './flash';
import type { Row } from './match';
import type { Id } from './records';

/** In milliseconds. */
const GLIDE = 100;
/** More new rows than that, and the list is drawn in one go. */
const MANY = 5;

interface Drawn {
  row: Row;
  element: HTMLElement;
}

/** The fight list on the page. A hundred rows stand there, and a message touches only those that it changes. */
export class TargetList {
  private rows: readonly Row[] = [];
  private readonly drawn = new Map<Id, Drawn>();
  private marked?: Element;

  constructor(private readonly list: HTMLElement) {}

  draw(rows: readonly Row[]): void {
    if (rows === this.rows) return;
    this.rows = rows;
    if (rows.filter(({ id }) => !this.drawn.has(id)).length > MANY) this.drawAll(rows);
    else this.drawChanged(rows);
  }

  mark(selected: Id | undefined): void {
    const element = selected === undefined ? undefined : this.find(selected);
    if (element === this.marked) return;
    setMark(this.marked, false);
    setMark(element, true);
    this.marked = element;
    if (element) this.reveal(element);
  }

  find(id: Id): HTMLElement | undefined {
    return this.drawn.get(id)?.element;
  }

  /** Scrolls no further than it takes to see the row, and quickly: a held button goes on. */
  private reveal(row: Element): void {
    const { list } = this;
    const [seen, at] = [list, row].map((element) => element.getBoundingClientRect()) as [DOMRect, DOMRect];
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
      this.find(id)!.remove();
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
    if (before) before.element.replaceWith(element);
    else if (above) above.after(element);
    else this.list.prepend(element);
    this.drawn.set(row.id, { row, element });
    return element;
  }
}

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
