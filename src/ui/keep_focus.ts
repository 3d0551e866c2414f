/**
 * Whoever plays with a keyboard goes on at the same control after it was drawn anew, or else in the page or card around
 * it. Call what this gives then.
 */
export function keepFocus(place: Element): () => void {
  const held = document.activeElement;
  if (!held || held === place || !place.contains(held)) return () => {};
  // Where a row has taken the place of this one, its control does.
  const scope = place.parentElement ?? place;
  const alike = () =>
    [...scope.querySelectorAll<HTMLElement>(held.tagName)].filter(
      ({ id, className }) => id === held.id && className === held.className,
    );
  const index = alike().indexOf(held as HTMLElement);
  return () => {
    // One that was only moved has lost it too.
    const next = (held.isConnected ? held : (alike()[index] ?? scope.closest('[tabindex]'))) as HTMLElement;
    if (document.activeElement !== next) next?.focus({ preventScroll: true });
  };
}
