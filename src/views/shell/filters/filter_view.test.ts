// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import { type FilterOptions, FilterView } from './filter_view';

const power = { key: 3, name: 'Power' };
const level = { key: 7, name: 'Level' };

beforeEach(() => {
  testBed();
  document.body.innerHTML = '<div id="page"><b id="filter_header_state">Sort</b></div>';
});

test.each<[string, FilterOptions, string | number, number | undefined, string]>([
  ['the first item is chosen at first', { filter_item_list: [power, level] }, 'gone', 3, 'Power'],
  [
    'unless another has a default, whatever it is',
    { filter_item_list: [power, { ...level, default: false }] },
    'gone',
    7,
    'Level',
  ],
  ['keys are compared as the page writes them', { filter_item_list: [power, level] }, '7', 7, 'Level'],
  ['a fixed title stays', { filter_item_list: [power, level], no_title_update: true }, 7, 7, 'Sort'],
])('filter: %s', (_rule, options, key, reported, title) => {
  const callback = vi.fn();
  const filter = new FilterView();
  filter.postInit({ filter_item_list: [level], callback: vi.fn(), no_title_update: true });
  filter.postInit({ ...options, filter_div: 'page', callback });
  filter.setActiveByKey(key);
  expect(callback.mock.calls).toEqual([[reported]]);
  expect(document.getElementById('filter_header_state')?.textContent).toBe(title);
});
