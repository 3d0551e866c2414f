// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import type { CallbackSpec, Framework } from '../framework/types';
import { adoptFramework } from '../plugins/framework';
import { clocks } from './clocks';
import { byId } from './dom';
import { Markup } from './markup';
import { redrawRow, rows } from './rows';

adoptFramework({
  newCallback: ({ fn, args }: CallbackSpec) => ({ execute: (extra: unknown[]) => fn(...args, ...extra) }),
} as unknown as Framework);

vi.useFakeTimers();

interface Offer {
  name: string;
  seconds?: number;
}

const offer = ({ name, seconds }: Offer) =>
  new Markup(`<li>${name} ${seconds === undefined ? 'ended' : `<b data-seconds="${seconds}"></b>`}</li>`);
const texts = () => Array.from(byId('offers')!.children, (row) => row.textContent);

test('clocks of a list tick together, through new answers and in new rows, and each ends once', () => {
  document.body.innerHTML = '<ul id="offers"></ul>';
  const done = vi.fn((clock: Element) => redrawRow(clock.parentElement, offer({ name: 'a' })));
  const draw = (...offers: Offer[]) => rows('offers', offers, offer);
  draw({ name: 'a', seconds: 3 }, { name: 'b', seconds: 3700 });
  clocks('offers', { done });
  expect(texts()).toEqual(['a 0:03', 'b 1:01:40']);
  vi.advanceTimersByTime(2000);
  expect(texts()).toEqual(['a 0:01', 'b 1:01:38']);

  const standing = [...byId('offers')!.children];
  draw({ name: 'a', seconds: 1 }, { name: 'b', seconds: 60 }, { name: 'c', seconds: 9 });
  expect([...byId('offers')!.children].slice(0, 2)).toEqual(standing);
  expect(texts()).toEqual(['a 0:01', 'b 1:00', 'c 0:09']);
  vi.advanceTimersByTime(3000);
  expect(texts()).toEqual(['a ended', 'b 0:57', 'c 0:06']);
  expect(done).toHaveBeenCalledTimes(1);

  document.body.innerHTML = '';
  vi.advanceTimersByTime(1000);
  expect(vi.getTimerCount()).toBe(0);
});
