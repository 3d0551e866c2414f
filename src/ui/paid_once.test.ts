// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { keepTapsFromPayingTwice, restOnceDone } from './paid_once';

vi.useFakeTimers();
document.body.innerHTML = '<button></button>';
const button = document.querySelector('button')!;
keepTapsFromPayingTwice();

test.each([
  ['a double tap pays once', 20, [0, 220], 0, 1],
  ['so does a whole burst of taps, and the next tap again', 20, [0, 200, 400, 600, 1000], 0, 2],
  ['nobody sees at once what a slow line has brought', 550, [0, 600], 0, 1],
  ['nor after a tap that came while it waited', 550, [0, 300, 600], 0, 1],
  ['a steady thumb buys with each tap', 150, [0, 500, 1000, 1500, 2000], 0, 5],
  ['a slow line doesn’t hold it up for long', 400, [0, 500, 1000, 1500, 2000], 0, 3],
  ['another place is another wish', 20, [0, 100], 60, 2],
])('%s: answered after %i ms, tapped at %j, %i points apart', (_what, answer, taps, apart, paid) => {
  const buy = vi.fn(restOnceDone);
  button.onclick = () => {
    if (button.ariaBusy === 'true') return;
    button.ariaBusy = 'true';
    const rest = buy();
    setTimeout(() => {
      button.ariaBusy = null;
      rest();
    }, answer);
  };
  vi.advanceTimersByTime(10_000);
  const start = performance.now();
  for (const [index, at] of taps.entries()) {
    vi.advanceTimersByTime(start + at - performance.now());
    const tap = new MouseEvent('click', { bubbles: true, clientY: index * apart });
    Object.defineProperty(tap, 'timeStamp', { value: performance.now() });
    button.dispatchEvent(tap);
  }
  expect(buy).toHaveBeenCalledTimes(paid);
});
