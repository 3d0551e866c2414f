// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { floatChange } from '../../shell/header/floaters';
import { showFigure } from './figures';

vi.mock('../../shell/header/floaters', () => ({ floatChange: vi.fn() }));

test('a figure in groups of three tells what has changed since the one before', () => {
  document.body.innerHTML = '<button class="game-figure"><b id="minigame_header_offer"></b></button>';
  for (const credits of [12_000, 11_990]) showFigure('offer', credits);
  expect(document.body.textContent).toBe('11,990');
  expect(vi.mocked(floatChange).mock.calls).toEqual([[document.querySelector('button'), 'offer', -10]]);
});
