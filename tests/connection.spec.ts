import { expect, test } from './game';
import { signIn, startAtHome } from './roads';

test('a lost connection covers the game within seconds, and gives it back', async ({ page, context }) => {
  await startAtHome(page);
  const card = page.getByRole('dialog').filter({ hasText: 'Connection lost' });
  await context.setOffline(true);
  await expect(card).toBeVisible();
  await card.getByRole('button', { name: 'Retry' }).click();
  await expect(card).toBeVisible();

  await context.setOffline(false);
  await expect(card).toBeHidden();
  await expect(page.locator('#home_content')).toBeVisible();
});

for (const step of ['load_user', 'load_home_new']) {
  test(`a connection lost in ${step} only delays the first screen`, async ({ page, context }) => {
    await page.goto('/');
    await page.route(
      `**/${step}/`,
      async (route) => {
        await context.setOffline(true);
        await route.abort('internetdisconnected');
      },
      { times: 1 },
    );
    await signIn(page);
    await expect(page.getByRole('button', { name: 'Retry' })).toBeVisible();
    await context.setOffline(false);
    await expect(page.locator('#home_content')).toBeVisible();
  });
}

for (const [fault, words] of [
  ['error', 'could not answer'],
  ['refused', 'could not be reached'],
  ['late', 'took too long'],
] as const) {
  test(`after an answer that is ${fault}, "Reload" leads back to the screen`, async ({ page, sandbox }) => {
    await page.clock.install();
    await startAtHome(page);
    sandbox.fault('load_home_new', fault, 60_000);
    await page.locator('#nav_home').click();
    if (fault === 'late') await page.clock.fastForward(20_000);
    const card = page.getByRole('dialog').filter({ hasText: words });
    const asked = sandbox.requests.length;
    const since = () => sandbox.requests.slice(asked).map(({ path }) => path);
    await card.getByRole('button', { name: 'Reload' }).click();
    await expect.poll(since).toContain('load_home_new/');
    // Only the screen was loaded, not the whole game.
    expect(since()).not.toContain('load_user/');
    await expect(card).toBeHidden();
    await expect(page.locator('#loading_panel')).toBeHidden();
    await expect(page.locator('#home_content')).toBeVisible();
  });
}

test('where there is no screen to go back to, "Reload" starts the game anew', async ({ page, sandbox }) => {
  await page.goto('/');
  sandbox.fault('load_home_new', 'error');
  await signIn(page);
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.locator('#home_content')).toBeVisible();
});
