import type { Page } from '@playwright/test';
import { expect, test } from './game';

/** Waits until the game stands, and tells which content version it runs. */
async function version(page: Page): Promise<string> {
  await page.waitForFunction(() => globalThis._framework);
  return page.evaluate(() => AppConfig.version);
}

test.beforeEach(async ({ page, sandbox }) => {
  await page.goto(`${sandbox.url.replace('localhost', '127.0.0.1')}/?phone=android`);
  expect(await version(page)).toBe('3.17.0.0');
  sandbox.content.publish();
});

test('a phone fetches a new release, reloads and runs it', async ({ page }) => {
  await page.reload();
  await page.waitForFunction(() => globalThis._framework && AppConfig.version === '3.17.0.1');
  await page.reload();
  expect(await version(page)).toBe('3.17.0.1');
});

test('a changed file is refused; the phone goes on with what it was shipped with', async ({ page }) => {
  await page.route('**/3.17.0.1/js/all.min.js', async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: `${await response.text()};alert('mine')` });
  });
  await page.reload();
  expect(await version(page)).toBe('3.17.0.0');
});

for (const broken of ['scripts/framework.js', 'scripts/all.min.js']) {
  test(`a release with a broken ${broken} gives way to the shipped copy, until the next one`, async ({
    page,
    sandbox,
  }) => {
    sandbox.content.publish((path, text) => (path === broken ? `throw version:"3.17.0.0"` : text));
    const fetched: string[] = [];
    page.on('request', (request) =>
      fetched.push(...(/3\.17\.0\.\d.*framework\.js/.exec(request.url()) ?? [])),
    );
    await page.reload();
    await expect.poll(() => page.evaluate(() => localStorage.getItem('failed_release'))).toBe('3.17.0.2');
    expect(await version(page)).toBe('3.17.0.0');
    await page.reload();
    expect(await version(page)).toBe('3.17.0.0');
    expect(fetched).toHaveLength(1);

    sandbox.content.publish();
    await page.reload();
    await page.waitForFunction(() => globalThis._framework && AppConfig.version === '3.17.0.3');
  });
}
