// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { testBed } from '../test_bed';
import { catchBackButton } from './back_button';

test.each([
  ['with a way out', '<button class="closer"></button>', 1],
  ['that holds the player', '<button id="update_now"></button>', 0],
])('the back button moves nothing under a card %s', (_, controls, closed) => {
  const { context } = testBed();
  context.setInlineContext('home_view');
  context.setInlineContext('menu_view');
  context.setSoftContext('energy_panel_view');
  document.body.innerHTML = `<div id="card_container">${controls}</div>`;
  const close = vi.fn();
  document.querySelector('.closer')?.addEventListener('click', close);
  catchBackButton();
  expect(close).toHaveBeenCalledTimes(closed);
  expect([context.current_context, context.current_soft_context]).toEqual(['menu_view', 'energy_panel_view']);
});
