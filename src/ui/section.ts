import { byId } from './dom';

/**
 * Folds a part of a page away, or opens it again. Its heading names it by `aria-controls`, or as `data-child-div`:
 * `<button class="button divider toggle-div" aria-expanded="true" data-child-div="prizes">Prizes <i class="icon icon-chevron"></i></button>`
 */
export function toggleSection(heading: HTMLElement): void {
  const id = heading.dataset.childDiv ?? heading.getAttribute('aria-controls') ?? '';
  const open = byId(id)?.toggleAttribute('hidden') === false;
  heading.ariaExpanded = String(open);
  const arrow = heading.querySelector('.icon-chevron');
  arrow?.classList.toggle('message-icon-arrow-up', open);
  arrow?.classList.toggle('message-icon-arrow-down', !open);
}
