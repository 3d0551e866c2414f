import { expect, test, vi } from 'vitest';
import type { UpgradedLand } from '../../../contract/shop';
import { percentDone, progressOf, upgradeNews, withUpgrade } from './upgrade';

test.each([
  [
    { start: 100, finish: 700, current: 250, duration: 600 },
    { seconds: 450, percent: 25 },
  ],
  [
    { start: '100', finish: '700', current: '340', duration: '600' },
    { seconds: 360, percent: 40 },
  ],
  [
    { start: 100, finish: 700, current: 900, duration: 600 },
    { seconds: 0, percent: 100 },
  ],
])('the upgrade %j has come so far: %j', (upgrade, progress) => {
  expect(progressOf(upgrade)).toMatchObject(progress);
});

test('an upgrade that is drawn again has gone on', () => {
  vi.useFakeTimers();
  const upgrade = { start: 0, finish: 600, current: 0, duration: 600 };
  const seen = [0, 150].map((passed) => {
    vi.advanceTimersByTime(1000 * passed);
    return progressOf(upgrade).seconds;
  });
  vi.useRealTimers();
  expect(seen).toEqual([600, 450]);
});

test('the card counts a percent that has begun', () => {
  expect(percentDone(149, 600, Math.ceil)).toBe(76);
});

const depot: UpgradedLand = {
  id: 1,
  loc: 1,
  icon: '',
  src: 'depot.png',
  own: 1,
  name: 'Weapons Depot',
  lvl: 'Level 2',
  inc: '150',
  next: { src: 'depot.png', lvl: 'Level 3', inc: '180' },
  prev: { lvl: 'Level 1' },
  cost: '900',
  upgrade_cost: 5,
};

test('what has begun is shown as it will be, and its row as it is', () => {
  expect(upgradeNews(depot, false)).toMatchObject({
    from: 'Level 2',
    to: 'Level 3',
    price: '900',
    level: { inc: '180' },
  });
  expect(upgradeNews(depot, true)).toMatchObject({
    from: 'Level 1',
    to: 'Level 2',
    price: 5,
    level: { inc: '150' },
  });
  expect(upgradeNews({ ...depot, next: undefined }, false)).toMatchObject({
    to: 'Level 2',
    level: { inc: '150' },
  });
  const row = withUpgrade({ inc: '120', cost: '1,500', time: '9 min' }, depot);
  expect(row).toMatchObject({ inc: '150', cost: '1,500', time: undefined });
});
