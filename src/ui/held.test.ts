// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { QorView } from '../plugins/qor_view';
import { whileHeld } from './held';

let steps = 0;

class Stepper extends QorView {
  override events = whileHeld<Stepper>(
    '.more',
    () => steps++,
    (done) => (done <= 3 ? 250 : 100),
  );
}

function button(): HTMLElement {
  document.body.innerHTML = '<div><button class="more"></button></div>';
  new Stepper().setElement(document.body.firstElementChild);
  return document.querySelector<HTMLElement>('.more')!;
}

beforeEach(() => {
  vi.useFakeTimers();
  steps = 0;
});
afterEach(() => vi.useRealTimers());

const pointer = (type: string) => new MouseEvent(type, { bubbles: true, button: 0 });
const key = (type: string, init = {}) => new KeyboardEvent(type, { bubbles: true, key: 'Enter', ...init });

test.each([
  ['a finger', pointer('pointerdown'), pointer('pointerup')],
  ['a key', key('keydown'), key('keyup')],
])('%s that holds the button for a second makes six steps', (_what, down, up) => {
  const more = button();
  more.dispatchEvent(down);
  expect(steps).toBe(1);
  vi.advanceTimersByTime(999);
  // A key that is held says so again and again.
  more.dispatchEvent(key('keydown', { repeat: true }));
  expect(steps).toBe(6);
  more.dispatchEvent(up);
  vi.advanceTimersByTime(5_000);
  expect(steps).toBe(6);
});

test('a tap makes one step, however it comes', () => {
  const more = button();
  more.dispatchEvent(pointer('pointerdown'));
  more.dispatchEvent(pointer('pointerup'));
  more.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
  expect(steps).toBe(1);
  more.click();
  expect(steps).toBe(2);
  more.classList.add('disabled');
  more.dispatchEvent(pointer('pointerdown'));
  more.dispatchEvent(key('keydown'));
  expect(steps).toBe(2);
});
