import { byId, setText } from '../../../ui/dom';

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

/** A count that shows for a moment how much it has changed. */
export function drawCount(name: 'lootchest' | 'medkit' | 'vitality', count: number, before?: number): void {
  setText(`br_${name}_count`, count);
  if (before === undefined || before === count) return;
  setText(`br_added_${name}_amount`, `${count > before ? '+' : '-'}${Math.abs(count - before)}`);
  flash(byId(`br_added_${name}_flash`), 'br-vitals-added-fade');
}
