// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { PostRenderInstruction } from '../models/ftue_router';
import { ftuePostStage, GLOW } from './highlight';
import { pointOut } from './point_out';

/**
 * Reads `instruction` only when asked, so a test can assign a new one after this object is made.
 */
const player = { isInFtue: () => true, getFTUEPostRenderObject: () => instruction };
let instruction: PostRenderInstruction;
// Vitest lifts this call above the imports. `player` doesn't exist yet at that point, so only the
// inner function may touch it.
vi.mock('../loaded_player', () => ({ loadedPlayer: () => player }));

const tapped = vi.fn();
const glowing = () => [...document.querySelectorAll(`.${GLOW}`)].map(({ id }) => id);

beforeEach(() => {
  tapped.mockClear();
  instruction = { callback: ftuePostStage, scope: {}, args: [GLOW, {}] };
  document.body.innerHTML =
    '<ul><li id="first"><b id="name"></b><b id="go"></b></li><li id="second"></li></ul>';
  document.getElementById('first')!.onclick = tapped;
});

// The controls are functions because the table is read before `beforeEach` has drawn the page.
test.each([
  ['a selector', () => '#first', ['first']],
  ['an element', () => document.querySelector('li'), ['first']],
  ['several', () => document.querySelector('li')!.children, ['name', 'go']],
  ['the row of an empty list', () => document.querySelector('.none'), []],
])('%s glows, and again when the screen is drawn anew', (_name, control, ids) => {
  for (const _drawing of [1, 2]) {
    pointOut(control());
    expect(glowing()).toEqual(ids);
  }
  expect(tapped).not.toHaveBeenCalled();
});

test('a stage may name its control itself, and have one tapped once the screen stands', async () => {
  // Without a target, `pointOut` passes these arguments on unchanged, so the selector has to come
  // first.
  instruction.args = ['#second', GLOW, {}];
  pointOut();
  expect(glowing()).toEqual(['second']);

  instruction = { callback: ftuePostStage, scope: {}, args: [GLOW, {}], should_perform_click: true };
  pointOut('#first');
  expect(tapped).not.toHaveBeenCalled();
  // The click was queued as a microtask before this await, so it has run by the time the test goes
  // on.
  await Promise.resolve();
  expect(tapped).toHaveBeenCalledOnce();
});
