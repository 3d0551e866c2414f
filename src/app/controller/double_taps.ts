/** In milliseconds, and in points of the page. */
const QUICK = 350;
const NEAR = 24;

/**
 * The second of a double tap was meant for the card that the first one closed, not for what lay beneath it.
 * What comes up takes no taps at first by its style.
 */
export function keepDoubleTapsOffThePage(): void {
  let last: { layer: Element; at: number; x: number; y: number } | undefined;
  const follow = (event: MouseEvent) => {
    const { timeStamp: at, clientX: x, clientY: y } = event;
    const layer = (event.target as Element).closest?.('[role="dialog"]');
    const isSecond = last && at - last.at < QUICK && Math.hypot(x - last.x, y - last.y) < NEAR;
    // A press of a key has no place, and is never a slip of the finger.
    if (event.detail && !layer && isSecond && !last!.layer.getClientRects().length) {
      event.preventDefault();
      event.stopImmediatePropagation();
    }
    last = layer ? { layer, at, x, y } : undefined;
  };
  document.addEventListener('click', follow, true);
}
