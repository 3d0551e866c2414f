/** In milliseconds. Taps that follow each other faster are one wish. An answer has to stand for a moment until it's seen. */
const HASTE = 350;
const GLANCE = 250;
/** How far from its last tap the finger is still in the same place, in points of the page. */
const REACH = 30;

interface Point {
  x: number;
  y: number;
}

export const isSamePlace = (one: Point, other: Point): boolean =>
  Math.max(Math.abs(one.x - other.x), Math.abs(one.y - other.y)) < REACH;

/** The last tap. `done`: when the thing was done that it began, if it's one that is done once. */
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
    const { x, y, timeStamp: at } = event;
    if (!isSamePlace(event, last)) {
      last = { x, y, at, done: 0 };
      return;
    }
    const rests = isResting(at);
    // Still the same record: what an earlier tap there has begun will mark it as done.
    last.at = at;
    if (rests) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else last.done = 0;
  };
  document.addEventListener('click', guard, true);
  // Whoever has pressed another key meanwhile, such as Escape, has seen it.
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Enter' && key !== ' ') last.done = 0;
  });
}
