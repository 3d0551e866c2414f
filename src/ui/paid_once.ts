/** In milliseconds. Taps that follow each other faster are one wish, and sooner after an answer nobody has seen it. */
const HASTE = 400;
const GLANCE = 300;
/** How far from its last tap the finger is still in the same place, in points of the page. */
const REACH = 30;

/** The last tap that counted, and until when its place takes no other. */
let last = { x: 0, y: 0, at: 0, rests: 0 };

/**
 * For a tap that begins what is done once: call what this gives as soon as it's done. Whoever taps on there can't have seen
 * that, and would pay for it again.
 */
export function restOnceDone(): () => void {
  const tap = last;
  return () => {
    tap.rests = Math.max(tap.at + HASTE, performance.now() + GLANCE);
  };
}

export const isResting = (now = performance.now()): boolean => now < last.rests;

/** A tap in vain doesn't begin the rest anew: a steady thumb buys on. A key that is pressed twice is a double tap, too. */
export function keepTapsFromPayingTwice(): void {
  const guard = (event: MouseEvent) => {
    const { clientX: x, clientY: y, timeStamp: at } = event;
    const isSamePlace = Math.max(Math.abs(x - last.x), Math.abs(y - last.y)) < REACH;
    if (!isSamePlace) last = { x, y, at, rests: 0 };
    else if (!isResting(at)) last.at = at;
    else {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
  };
  document.addEventListener('click', guard, true);
  // Whoever has pressed another key meanwhile, such as Escape, has seen it.
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Enter' && key !== ' ') last.rests = 0;
  });
}
