// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { services } from '../../../app/config/services';
import { testBed } from '../../../app/test_bed';
import { framework } from '../../../plugins/framework';
import { type HeaderChanges, HeaderModel } from './header_model';

const attribute = (name: string, value: number, max: number, curr: number, step = 60) => ({
  [name]: value,
  [`${name}_max`]: max,
  [`${name}_curr`]: curr,
  [`${name}_step`]: step,
});

const tired = {
  ...attribute('en', 8, 10, 40),
  ...attribute('st', 3, 5, 25),
  ...attribute('hp', 50, 50, 0),
  formatted_cash: '1,200',
};

let model: HeaderModel;
let changes: HeaderChanges[];

vi.useFakeTimers();

beforeEach(() => {
  document.body.innerHTML = '<div id="game_header"></div>';
  const bed = testBed();
  for (const [name, list] of Object.entries(services.header_settings.game)) {
    bed.settings[`header.game.${name}`] = list;
  }
  changes = [];
  model = new HeaderModel();
  model.init(framework, tired, 'game', (set) => changes.push(set));
});

const seconds = (count: number) => vi.advanceTimersByTime(count * 1000);

test('where counting begins, nothing has changed', () => {
  expect(changes).toEqual([]);
});

test.each<[string, object, HeaderChanges[]]>([
  ['spent and earned', { en: 3, formatted_cash: '1,900' }, [{ en: -5, formatted_cash: '1,900' }]],
  ['numbers as texts', { en: '9', en_curr: '40' }, [{ en: 1 }]],
  ['the same again', {}, []],
  ['a field that was missing', { offer_num: 5 }, []],
  ['a field that the header does not show', { bank: 5 }, []],
])('new data reports what differs: %s', (_name, data, reported) => {
  model.setUserData({ ...tired, ...data });
  expect(changes).toEqual(reported);
});

test('the attribute with the shortest wait gains its point, then the next in turn', () => {
  seconds(1);
  expect(changes).toEqual([{ en_curr: -1, st_curr: -1 }]);
  seconds(24);
  expect(changes.at(-1)).toEqual({ st: 1, st_curr: 59 });
  expect(model.tracking).toMatchObject({ en: 8, en_curr: 16, st: 4, st_curr: 60, hp: 50 });
  seconds(16);
  expect(changes.at(-1)).toEqual({ en: 1, en_curr: 59 });
});

test('an answer that confirms the clock is no news, and a change elsewhere in the record leaves it running', () => {
  seconds(10);
  const ticks = changes.length;
  model.setUserData({ ...tired, en_curr: 30, st_curr: 15 });
  model.setUserData({ ...tired, en_curr: 30, st_curr: 15, render_nps: false });
  expect(changes).toHaveLength(ticks);
  seconds(5);
  model.setUserData({ ...tired, en_curr: 30, st_curr: 15, render_nps: true });
  expect(model.tracking.st_curr).toBe(10);
});

test('what is full has no clock, and what has no time to wait is left to the server', () => {
  model.setUserData({ ...attribute('en', 10, 10, 12), ...attribute('st', 1, 5, 0) });
  const before = changes.length;
  seconds(100);
  expect(changes).toHaveLength(before);
});

test('the next player begins with figures of their own', () => {
  model.setState('game');
  seconds(30);
  model.setUserData({ ...tired, en: 1 });
  expect(changes).toEqual([]);
});
