import type { Page } from '@playwright/test';
import { AppConfig as shipped } from '../src/app/config/app_config';
import { expect, test } from './game';

/** Waits until the game stands with the content of a version. On its way there it may start several times. */
async function runs(page: Page, version: string): Promise<void> {
  await page.waitForFunction((wanted) => globalThis._framework && AppConfig.version === wanted, version, {
    timeout: 0,
  });
}

test('a phone goes on with its release while the next one cannot be fetched', async ({ page, sandbox }) => {
  sandbox.content.publish();
  const first = sandbox.content.current('android');
  await page.goto(`${sandbox.url.replace('localhost', '127.0.0.1')}/?phone=android`);
  await runs(page, first);
  sandbox.content.publish();
  const second = sandbox.content.current('android');
  sandbox.fault(`content/mobile_apps/morvaine/android/prod/${second}/css/`, 'error');
  await page.reload();
  await runs(page, first);
  await page.reload();
  await runs(page, second);
});

test('a phone leaves a release that fails to start, waits for another and goes on with that', async ({
  page,
  sandbox,
  provokes,
}) => {
  provokes('Unable to start a release');
  provokes('SyntaxError');
  const script = 'scripts/all.min.js';
  const fetched: string[] = [];
  page.on('request', (request) => fetched.push(...(/[\d.]+(?=\/release\.json$)/.exec(request.url()) ?? [])));
  sandbox.content.publish((path, text) => (path === script ? 'throw version:"1.0.0.0"' : text));
  const broken = sandbox.content.current('android');
  await page.goto(`${sandbox.url.replace('localhost', '127.0.0.1')}/?phone=android`);
  await runs(page, shipped.version);
  await page.reload();
  await runs(page, shipped.version);
  expect(fetched).toEqual([broken]);

  sandbox.content.publish();
  const sound = sandbox.content.current('android');
  await page.reload();
  await runs(page, sound);
  await page.reload();
  await runs(page, sound);
  expect(fetched).toEqual([broken, sound]);
});
