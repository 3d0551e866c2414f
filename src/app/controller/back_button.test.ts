// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { testBed } from '../test_bed';
import { catchBackButton } from './back_button';

test.each([
  ['with a way out', '<button class="closer"><span class="close-button"></span></button>', 1],
  ['whose way out has a name of its own', '<button id="bb_close_response_panel"></button>', 1],
  ['that holds the player', '<button id="update_now"></button>', 0],
])('the back button moves nothing under a card %s', (_, controls, closed) => {
  const { context } = testBed();
  context.setInlineContext('home_view');
  context.setInlineContext('menu_view');
  context.setSoftContext('energy_panel_view');
  document.body.innerHTML = `<div id="mobile_wrapper"><div id="card_container">${controls}</div></div>`;
  document.elementFromPoint = () => document.getElementById('card_container');
  const close = vi.fn();
  document.getElementById('card_container')!.addEventListener('click', close);
  catchBackButton();
  expect(close).toHaveBeenCalledTimes(closed);
  expect([context.current_context, context.current_soft_context]).toEqual(['menu_view', 'energy_panel_view']);
});

test('a press gives up what loads; on the way back it goes one step further, but not out of the game', () => {
  const { context, requests } = testBed();
  globalThis.hasBootedAppHome = true;
  document.body.innerHTML = '<div id="loading_panel"></div>';
  for (const name of ['home_view', 'quest_list_view', 'land_view']) context.setInlineContext(name);
  catchBackButton();
  expect(context.current_context).toBe('land_view');

  context.revertContext();
  for (const left of ['home_view', 'home_view']) {
    catchBackButton();
    expect(context.current_context).toBe(left);
  }
  expect(requests.map(({ path }) => path)).toEqual(['load_quest/', 'load_home_new/']);
});
