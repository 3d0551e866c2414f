import { byId } from './dom';

/** In milliseconds. Whoever reads on finds the words where they are seen. */
const KNOWN_AFTER = 5000;

const SILENT = 'button, [hidden], .hide-overload';

/** What an element says, without the labels of its buttons. */
export function wordsOf(node: Node): string {
  if (node instanceof Element && node.matches(SILENT)) return '';
  if (node instanceof Element && node.matches('.icon')) return nameOf(node);
  if (node instanceof HTMLImageElement) return node.alt;
  if (!node.firstChild) return node.nodeType === Node.TEXT_NODE ? node.textContent! : '';
  return [...node.childNodes].map(wordsOf).join(' ').replace(/\s+/g, ' ').trim();
}

/** Some icons have one in the styles. */
const nameOf = (icon: Element): string =>
  / "([^"]*)"$/.exec(getComputedStyle(icon, '::before').content)?.[1] ?? '';

/** Tells whoever hears the page instead of seeing it what came up, and leaves the keyboard where it is. */
export function readOut(element: Element): void {
  const place = byId('read_out');
  if (!place) return;
  const words = wordsOf(element);
  place.textContent = words;
  setTimeout(() => {
    if (place.textContent === words) place.textContent = '';
  }, KNOWN_AFTER);
}
