/** Slides up an element that its classes hold below the page. */
export function slideUp(element: Element | null): void {
  // It has to be laid out there first, or it would have no way to go.
  element?.getBoundingClientRect();
  element?.classList.remove('invisible', 'translate-y-200');
}
