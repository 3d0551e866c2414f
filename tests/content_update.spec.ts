import type { Page } from '@playwright/test';
import { AppConfig as shipped } from '../src/app/config/app_config';
import { expect, test } from './game';

/** Waits until the game stands with the content of a version. On its way there it may start several times. */
async function runs(page: Page, version: string): Promise<void> {
  await page.waitForFunction((wanted) => globalThis._framework && AppConfig.version === wanted, version, {
    timeout: 0,
  });
}

let newest: string;

test.beforeEach(async ({ page, sandbox }) => {
  await page.goto(`${sandbox.url.replace('localhost', '127.0.0.1')}/?phone=android`);
  await runs(page, shipped.version);
  sandbox.content.publish();
  newest = sandbox.content.current('android');
});

test('a phone fetches a new release, reloads and runs it', async ({ page }) => {
  await page.reload();
  await runs(page, newest);
  await page.reload();
  await runs(page, newest);
});

test('a changed file is refused; the phone goes on with what it was shipped with', async ({ page }) => {
  await page.route(`**/${newest}/js/all.min.js`, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `${await response.text()};alert('mine')` });
  });
  await page.reload();
  await runs(page, shipped.version);
});

test('a release that fails to start gives way to the shipped copy, and is fetched no more', async ({
  page,
  sandbox,
}) => {
  const script = 'scripts/all.min.js';
  sandbox.content.publish((path, text) => (path === script ? 'throw version:"1.0.0.0"' : text));
  const fetched: string[] = [];
  page.on('request', (request) => fetched.push(...(/release\.json$/.exec(request.url()) ?? [])));
  await page.reload();
  await runs(page, shipped.version);
  await page.reload();
  await runs(page, shipped.version);
  expect(fetched).toHaveLength(1);
});
