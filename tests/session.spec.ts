import type { Page } from '@playwright/test';
import { expect, test } from './game';
import { signIn, toHome } from './roads';

const record = (page: Page) =>
  page.evaluate(() => {
    const user = _framework!.fetchObject('user');
    return user && user.toJSON();
  });

test('whoever signs in next finds nothing of the player before', async ({ page, sandbox, context }) => {
  const { accounts, players } = sandbox.world;
  const friend = accounts.register('friend@morvaine.test', 'friend', players[0]!).player;
  await page.goto('/');
  await toHome(page);
  await page.evaluate(() => {
    DrovekMobile.setSoftContext('panel');
    _framework!.ask('load_home_new/', { ignore_lock: true });
    _framework!.qLogout();
    DrovekMobile.resetUser();
    DrovekMobile.displayLoginView('logout_all_accounts');
  });
  await signIn(page, 'friend@morvaine.test', 'friend');
  await expect(page.locator('#home_content')).toBeVisible();
  await expect(page.locator('#login_content')).toBeHidden();

  expect(await page.content()).not.toContain('Rook');
  const fresh = await context.newPage();
  await fresh.goto('/');
  await fresh.locator('#home_content').waitFor();
  expect(await record(page)).toEqual({ ...(await record(fresh)) });
  expect(friend).toBeTruthy();
});

test('a sign-in that ended elsewhere opens the door once, and nobody is disturbed there', async ({
  page,
  sandbox,
}) => {
  await page.goto('/');
  await toHome(page);
  const { accounts } = sandbox.world;
  accounts.register('player@morvaine.test', 'changed', accounts.find('player@morvaine.test')!);
  await page.locator('#nav_home').click();
  await page.locator('#tp_login').click();
  await page.locator('#tp_login_email').fill('player@morvaine.test');
  // Every answer says so again.
  await page.evaluate(() => _framework!.ask('refresh_user/', { ignore_lock: true }));
  await expect(page.locator('#tp_login_email')).toHaveValue('player@morvaine.test');
  await page.locator('#tp_login_pass').fill('changed');
  await page.locator('#tp_login_submit').click();
  await expect(page.locator('#home_content')).toBeVisible();
});
