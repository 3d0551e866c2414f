import type { QorView } from '../plugins/qor_view';
import { byId } from './dom';
import { draw, type Markup } from './markup';
import { isPageKept, letPageGo } from './place';
import { standingView } from './registered';

/** In points: what is seen around an element that the page was scrolled to. */
const AROUND = 16;

/** Puts a screen into the game area, and its name into the header. The view takes the template's one element. */
export function showPage(view: QorView, title: string, page: Markup): void {
  draw('game_content', page);
  view.setElement(pageNow());
  showTitle(title);
}

/** What stands in the game area. Nothing does at the door, nor until the first screen was drawn. */
export const pageNow = (): Element | null => byId('game_content')?.firstElementChild ?? null;

/** Names the screen in the header, where `showPage` hasn't. */
export function showTitle(title: string, fullscreen = false): void {
  const header = standingView('header');
  if (header) header.setTitle(title, fullscreen);
}

/** For work that a player needn't wait for: it begins once they see what was drawn. */
export function afterDrawing(work: () => void): void {
  requestAnimationFrame(() => setTimeout(work));
}

/** Not after a back step. While nothing on the page has changed yet, this costs no layout. */
export function scrollPageUp(): void {
  const page = byId('page_wrapper');
  if (page && !isPageKept()) page.scrollTop = 0;
}

/** Scrolls until the element stands at the top of the page area, or as far below it as the gap says. */
export function scrollPageTo(element: Element | null, gap = 0): void {
  scrollPage(element, ({ top }, page) => top - page.top - gap);
}

/** Scrolls no further than it takes to see the whole element, and a little of what stands around it. */
export function scrollIntoPage(element: Element): void {
  scrollPage(element, ({ top, bottom }, page) =>
    Math.min(top - page.top - AROUND, Math.max(0, bottom - page.bottom + AROUND)),
  );
}

function scrollPage(element: Element | null, distance: (element: DOMRect, page: DOMRect) => number): void {
  const page = byId('page_wrapper');
  if (!element || !page?.contains(element)) return;
  letPageGo();
  // The heights of rows out of sight are guesses, which would move the element once they come near.
  page.classList.add('true-heights');
  afterDrawing(() => page.classList.remove('true-heights'));
  page.scrollTop += distance(element.getBoundingClientRect(), page.getBoundingClientRect());
}
