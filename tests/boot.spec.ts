import { expect, test } from './game';
import { toHome } from './roads';

const phones = ['android', 'ios', 'amazon-fireos'].map((kind) => `127.0.0.1:*/?phone=${kind}`);

for (const address of ['localhost:*/', '127.0.0.1:*/', ...phones]) {
  test(`at ${address} the page starts, twice, and breaks none of its own rules`, async ({
    page,
    sandbox,
  }) => {
    await page.goto(`http://${address.replace('*', new URL(sandbox.url).port)}`);
    await expect(page.locator('#login_content')).toBeVisible();
    // From now on a phone runs the copy in its data folder.
    await page.reload();
    await toHome(page);
  });
}

test('a page whose script got lost on the way starts anew', async ({ page, sandbox, provokes }) => {
  provokes('undefined_app');
  sandbox.fault('scripts/all.min.js', 'error');
  await page.goto('/');
  await expect(page.locator('#login_content')).toBeVisible();
});

test('a phone too old for the game says what to do, and runs none of it', async ({ page }) => {
  await page.addInitScript(() => Object.assign(CSS, { supports: () => false }));
  await page.goto('/');
  await expect(page.getByText('update Android System WebView')).toBeVisible();
  expect(await page.evaluate(() => 'FrameworkInit' in globalThis)).toBe(false);
});
