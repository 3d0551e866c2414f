// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { framework } from '../../plugins/framework';
import { closeLayer, openLayer } from '../../ui/layers';
import { testBed } from '../test_bed';
import { catchBackButton } from './back_button';
import { isRenewing, renewPage } from './connection';

test.each([
  ['closes the layer on top, and only that', true],
  ['moves nothing under a layer that holds the player', false],
])('the back button %s', (_, closes) => {
  const { context } = testBed();
  document.body.innerHTML = '<div id="layers"></div>';
  for (const name of ['home_view', 'menu_view']) context.setInlineContext(name);
  const layer = (id: string) => Object.assign(document.createElement('div'), { id });
  openLayer(layer('below'), { close: () => closeLayer('below') });
  openLayer(layer('top'), { close: closes ? () => closeLayer('top') : 'never' });
  catchBackButton();
  const left = [...document.getElementById('layers')!.children].map(({ id }) => id);
  expect(left).toEqual(closes ? ['below'] : ['below', 'top']);
  expect(context.current_context).toBe('menu_view');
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

test('a page that is asked for anew, as something may have been done there, can be left', async () => {
  const { context, settings } = testBed();
  settings.base_url = 'https://game.test/';
  globalThis.hasBootedAppHome = true;
  document.body.innerHTML = '<div id="loading_panel"></div>';
  Object.assign(framework, { isConnected: () => true, ask: () => new Promise(() => {}) });
  for (const name of ['home_view', 'land_view']) context.setInlineContext(name);
  renewPage();
  await vi.waitFor(() => expect(isRenewing()).toBe(true));
  catchBackButton();
  expect(context.current_context).toBe('home_view');
});
