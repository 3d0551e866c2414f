/** Plays the one-shot animation of a class, from its start also while it runs. */
export function flash(element: Element | null | undefined, name: string): void {
  if (!element) return;
  const play = () => element.classList.add(name);
  element.addEventListener('animationend', () => element.classList.remove(name), { once: true });
  if (!element.classList.contains(name)) {
    play();
    return;
  }
  element.classList.remove(name);
  setTimeout(play, 1);
}
