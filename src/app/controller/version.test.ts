import { expect, test, vi } from 'vitest';
import { startApp } from './test_bed';
import { checkVersion } from './version';

test.each([
  ['3.17.0', false],
  ['3.17.1', true],
  ['3.18', true],
  ['3.9.9', false],
  ['4.0.0', true],
  ['4.0.0.1', false],
  ['', false],
])('the version %s in the store is news to 3.17.0.4: %s', async (version, news) => {
  const app = startApp();
  const notify = vi.spyOn(app.framework, 'notify');
  app.answers.check_version = { version, can_close: false, desc: 'More to see' };
  await checkVersion();
  expect(notify.mock.calls.some(([event]) => event === 'update_available')).toBe(news);
});
