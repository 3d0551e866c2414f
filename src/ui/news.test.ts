// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { testBed } from '../app/test_bed';
import { clearLayers, closeLayer, openLayer } from './layers';
import { Markup } from './markup';
import { tellNews, watchNews } from './news';

const open = (id: string, options = {}) =>
  openLayer(new Markup(`<div id="${id}"></div>`), { close: () => closeLayer(id), ...options });
const news = (id: string) => () => open(id, { offers: true });
const stands = () => [...document.querySelectorAll('#layers > *')].map(({ id }) => id);

test('news comes piece by piece, after what was open, and again when a screen swept it away unread', async () => {
  testBed();
  document.body.innerHTML = '<div id="layers"></div><input>';
  watchNews();
  open('war', { reload: () => {} });
  open('reward');
  tellNews(news('level'));
  tellNews(news('achievement'));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(stands()).toEqual(['war', 'reward']);

  closeLayer('reward');
  await vi.waitFor(() => expect(stands()).toEqual(['war', 'level']));
  clearLayers();
  await vi.waitFor(() => expect(stands()).toEqual(['level']));
  closeLayer('level');
  await vi.waitFor(() => expect(stands()).toEqual(['achievement']));

  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 5_000);
  clearLayers();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(stands()).toEqual([]);
});
