import type { Page } from '@playwright/test';

declare global {
  /** How long a drawing takes, against putting its finished markup there. */
  var costOf: (place: HTMLElement, draw: () => unknown) => number;
}

/** Gives the page `costOf`. A busy machine may slow down one side of it: ask again. */
export const measureCosts = (page: Page): Promise<void> =>
  page.evaluate(() => {
    const fastest = (place: HTMLElement, work: () => unknown): number => {
      const times = Array.from({ length: 9 }, () => {
        place.replaceChildren();
        const started = performance.now();
        work();
        // Makes the browser finish its layout inside the measured time.
        void place.offsetHeight;
        return performance.now() - started;
      });
      return Math.min(...times);
    };
    globalThis.costOf = (place, draw) => {
      const drawn = fastest(place, draw);
      const finished = place.innerHTML;
      const bare = fastest(place, () => {
        place.innerHTML = finished;
      });
      return drawn / bare;
    };
  });
