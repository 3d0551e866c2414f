import { expect, test } from 'vitest';
import { findTooYoung } from './too_young';

test('what would break the game on the oldest phones is named, what only changes its looks is not', () => {
  const css = `
    .trap:has(b) { inset: 0; text-wrap: balance; user-select: none; background: url(dvh.png) }
    .trap:open { overflow: clip; height: 100dvh; color: color-mix(in srgb, #fff, #000) }
    @starting-style { .trap { opacity: 0 } }
    @supports (overflow: clip) { .trap { overflow: clip; color: lab(0 0 0) } }`;
  const found = findTooYoung(new Map(), new Map([['traps.css', css]]));
  const names = found.map((problem) => problem.split("doesn't know ")[1]);
  expect([...new Set(names)]).toEqual(['overflow: clip', ':open', '@starting-style', 'dvh', 'color-mix()']);
});

test('scripts hold no pattern that keeps an older iOS from reading them', () => {
  const scripts = {
    'behind.ts': '/(?<=a)b/',
    'not_behind.ts': '/(?<!a)b/',
    'named.ts': '/(?<name>a)b(?=c)/',
  };
  const found = findTooYoung(new Map(Object.entries(scripts)), new Map());
  expect(found.map((problem) => problem.split(':')[0])).toEqual(['behind.ts', 'not_behind.ts']);
});
