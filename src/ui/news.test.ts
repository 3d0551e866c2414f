// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { testBed } from '../app/test_bed';
import { clearLayers, closeLayer, openLayer } from './layers';
import { Markup } from './markup';
import { tellNews, watchNews } from './news';

const open = (id: string, options = {}) =>
  openLayer(new Markup(`<div id="${id}"></div>`), { close: () => closeLayer(id), ...options });
/** In use, whether or not it can be asked for anew. */
const card = { before_news: true, reload: () => {} };
const news = (id: string) => () => open(id, card);
const stands = () => [...document.querySelectorAll('#layers > *')].map(({ id }) => id);

test('news comes piece by piece, after what was open, and again when a screen swept it away unread', async () => {
  testBed();
  document.body.innerHTML = '<div id="layers"></div><input>';
  watchNews();
  open('war', { reload: () => {} });
  open('bank', card);
  tellNews(news('level'));
  tellNews(news('achievement'));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(stands()).toEqual(['war', 'bank']);

  closeLayer('bank');
  await vi.waitFor(() => expect(stands()).toEqual(['war', 'level']));
  clearLayers();
  await vi.waitFor(() => expect(stands()).toEqual(['level']));
  closeLayer('level');
  await vi.waitFor(() => expect(stands()).toEqual(['achievement']));

  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 5_000);
  clearLayers();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(stands()).toEqual([]);

  tellNews(news('reward'));
  await vi.waitFor(() => expect(stands()).toEqual(['reward']));
  document.getElementById('reward')!.click();
  clearLayers();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(stands()).toEqual([]);
});
