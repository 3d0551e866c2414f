import { afterAll } from 'vitest';

/**
 * In a browser a page's timers end with it. In unit tests they are Node's own, and would
 * go on after a file's last test, when there is no document any more.
 */
if ('document' in globalThis) {
  const timers: NodeJS.Timeout[] = [];
  let closed = false;
  const ofThePage =
    <Args extends unknown[]>(start: (...args: Args) => NodeJS.Timeout) =>
    (...args: Args): NodeJS.Timeout => {
      const timer = start(...args);
      if (closed) clearTimeout(timer);
      else timers.push(timer);
      return timer;
    };
  Object.assign(globalThis, { setTimeout: ofThePage(setTimeout), setInterval: ofThePage(setInterval) });

  afterAll(() => {
    closed = true;
    timers.forEach(clearTimeout);
  });
}
