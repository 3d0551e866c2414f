/** In milliseconds. Taps that follow each other faster are one wish, and sooner after an answer nobody has seen it. */
const HASTE = 350;
const GLANCE = 300;
/** How far from its last tap the finger is still in the same place, in points of the page. */
const REACH = 30;

/** The last tap, and when the thing was done that it was for; 0: not yet, or nothing that is done once. */
let last = { x: 0, y: 0, at: 0, done: 0 };

/**
 * For a tap that begins what is done once: call what this gives as soon as it's done. Whoever taps on there can't have seen
 * that, and would pay for it again.
 */
export function restOnceDone(): () => void {
  const tap = last;
  return () => {
    tap.done = performance.now();
  };
}

export const isResting = (now = performance.now()): boolean =>
  last.done > 0 && now < Math.max(last.at + HASTE, last.done + GLANCE);

/** A key that is pressed twice is a double tap, too. */
export function keepTapsFromPayingTwice(): void {
  const guard = (event: MouseEvent) => {
    const { clientX: x, clientY: y, timeStamp: at } = event;
    const isSamePlace = Math.max(Math.abs(x - last.x), Math.abs(y - last.y)) < REACH;
    if (isSamePlace && isResting(at)) {
      last.at = at;
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (isSamePlace) Object.assign(last, { at, done: 0 });
    else last = { x, y, at, done: 0 };
  };
  document.addEventListener('click', guard, true);
  // Whoever has pressed another key meanwhile, such as Escape, has seen it.
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Enter' && key !== ' ') last.done = 0;
  });
}
