// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Phone } from '../../phone';
import { checkAltLoginId, logAnalyticsEvent } from './analytics';
import { startApp } from './test_bed';
import {
  setUserProperties,
  trackAppStart,
  trackFrameworkStart,
  trackLoginPrompt,
  trackSessionStart,
} from './usage';

const phone = vi.hoisted(() => ({ device: { platform: 'android', uuid: 'phone' } }) as Phone);
vi.mock('../../phone', () => ({ phone }));

const DAY = 86_400;
const NOW = 100 * DAY;

let app: ReturnType<typeof startApp>;

/** What the mobile analytics heard, each event with its parameters. */
const events = () =>
  (vi.mocked(app.framework.plugin).mock.calls as unknown[][])
    .filter(([, operation]) => operation === 'logEvent')
    .map(([, , args]) => JSON.stringify(args).slice(1, -1).replaceAll('"', ''));

beforeEach(() => {
  localStorage.clear();
  app = startApp();
});

test.each([
  [1800, 1, [], 1],
  [1801, 1, ['repeat_user,{days_to_goal:60}'], 2],
  [1801, 2, [], 3],
  [10 * DAY, 9, ['inactive_to_active,{inactive_days:10}', 'regular_user,{days_to_goal:60}'], 10],
])('%d s after visit %d', (absence, count, heard, next) => {
  app.framework.writeObject('session_object', { count, ts: NOW - absence, cts: NOW - 60 * DAY });
  trackSessionStart(NOW);
  expect(events()).toEqual(heard);
  expect(app.framework.getObject('session_object').count).toBe(next);
});

test('the first run is followed from step to step, every other one plainly', () => {
  const run = () => {
    trackFrameworkStart();
    trackAppStart();
    trackLoginPrompt('auth_check_false');
    setUserProperties({ u_id: 7 }, true);
  };
  run();
  expect(events()).toEqual([
    'ftue_framework_initialized,null',
    'ftue_app_initialized,null',
    'ftue_login_prompt,{reason:auth_check_false}',
    'login_prompt,{reason:auth_check_false,first:1}',
    'ftue_sign_up,{method:emailpassword}',
    'sign_up,{method:emailpassword,first:1}',
  ]);
  expect(app.asked[0]).toContain('event_key=app_initialized&event_value[first]=1&deviceUUID=phone');

  vi.mocked(app.framework.plugin).mockClear();
  run();
  expect(events()).toEqual([
    'framework_initialized,null',
    'app_initialized,null',
    'login_prompt,{reason:auth_check_false}',
    'sign_up,{method:emailpassword}',
  ]);
});

test('nothing is reported while a staff member acts as the player, for one run', () => {
  localStorage.setItem('alt_login_id', '12');
  checkAltLoginId();
  logAnalyticsEvent('login');
  setUserProperties({ u_id: 7 }, false);
  expect(app.framework.plugin).not.toHaveBeenCalled();
  expect(app.asked).toEqual([]);
  checkAltLoginId();
  logAnalyticsEvent('login');
  expect(events()).toEqual(['login,null']);
});
