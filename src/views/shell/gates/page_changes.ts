import { drawFirst, type Markup } from '../../../ui/markup';

/** Changes to elements that other screens own: all of them can be taken back, and nothing else is touched. */
export class PageChanges {
  private readonly undo: (() => void)[] = [];

  setClass(element: Element | null, name: string, on: boolean): void {
    if (!element || element.classList.contains(name) === on) return;
    element.classList.toggle(name, on);
    this.undo.push(() => element.classList.toggle(name, !on));
  }

  setAttribute(element: Element, name: string, value: string): void {
    const before = element.getAttribute(name);
    element.setAttribute(name, value);
    this.undo.push(() => {
      if (before === null) element.removeAttribute(name);
      else element.setAttribute(name, before);
    });
  }

  putFirst(element: Element, markup: Markup): void {
    drawFirst(element, markup);
    const added = element.firstElementChild;
    this.undo.push(() => added?.remove());
  }

  takeBack(): void {
    for (const undo of this.undo.splice(0).reverse()) undo();
  }
}
