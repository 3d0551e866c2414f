import { shouldDisableAnimations } from '../../../app/controller/format';

/** In milliseconds. Whoever taps fast comes round to the same one only once the next has taken its place. */
const SHOT = 260;
const FALL = 700;

/** Where they stand on the picture, in percent of its width and height. The farthest come first. */
export const walkers = [
  { left: 60, top: 64.8, width: 15 },
  { left: 84, top: 64.2, width: 16 },
  { left: 42, top: 64, width: 17 },
  { left: 69, top: 62.8, width: 20 },
  { left: 52, top: 62.6, width: 21 },
];

/** Who falls after whom: never neighbours. */
let next = 0;

/** A shot for the tap, before anybody knows how it went. */
export function shoot(page: Element): void {
  if (shouldDisableAnimations()) return;
  page.querySelector('.street-shot')!.animate({ opacity: [1, 0.35, 0] }, SHOT);
}

/** Some are thrown back by it, and others step out of the dark. */
export function fall(page: Element, count: number): void {
  if (shouldDisableAnimations()) return;
  const standing = page.querySelectorAll('.walker');
  for (let fallen = 0; fallen < count; fallen += 1) {
    next = (next + 2) % standing.length;
    standing[next]!.animate(
      [
        { transform: 'none', easing: 'ease-out' },
        { transform: 'translateX(14%) rotate(24deg)', offset: 0.15, easing: 'ease-in' },
        { transform: 'translateX(24%) rotate(88deg)', opacity: 1, offset: 0.45 },
        { transform: 'translateX(24%) rotate(88deg)', opacity: 0, offset: 0.6 },
        { transform: 'translateX(50%)', opacity: 0, offset: 0.61, easing: 'ease-out' },
        { transform: 'none', opacity: 1 },
      ],
      FALL,
    );
  }
}
