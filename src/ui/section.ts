import { byId } from './dom';

/**
 * Folds a part of a page away, or opens it again. Its heading names it, and holds the arrow that turns:
 * `<button class="button divider toggle-div" data-child-div="prizes">Prizes <i class="icon icon-chevron toggle-div-arrow"></i></button>`
 */
export function toggleSection(heading: HTMLElement): void {
  const open = byId(heading.dataset.childDiv ?? '')?.toggleAttribute('hidden') === false;
  if (heading.ariaExpanded) heading.ariaExpanded = String(open);
  const arrow = heading.querySelector('.toggle-div-arrow');
  arrow?.classList.toggle('message-icon-arrow-up');
  arrow?.classList.toggle('message-icon-arrow-down');
}
