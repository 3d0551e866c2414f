import { expect, test } from './game';
import { openPhone, signIn, start } from './roads';

test('a wrong password is explained, and the right one lets the player in for good', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'player@morvaine.test', 'wrong');
  await expect(page.getByRole('alert')).toHaveText('Invalid Email / Password Combination');
  await expect(page.locator('#tp_login_email')).toHaveValue('player@morvaine.test');
  await page.locator('#tp_login_pass').fill('morvaine');
  await page.keyboard.press('Enter');
  await expect(page.locator('#header_lvl_val')).toHaveText('28');
  expect(await page.content()).not.toContain('player@morvaine.test');

  await page.reload();
  await expect(page.locator('#header_lvl_val')).toHaveText('28');
  await expect(page.locator('#login_content')).toHaveCount(0);
});

test('an impatient tap opens the form all the same, and back presses leave it layer by layer', async ({
  page,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'android');
  await signIn(page, 'player@morvaine.test', 'wrong');
  await expect(page.getByRole('alert')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.locator('#tp_login_form')).toBeHidden();
  await page.locator('#tp_login').dblclick();
  await page.locator('#forgot_password_link').click();
  for (const layer of ['#forgot_passord_modal', '#tp_login_form']) {
    await expect(page.locator(layer)).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(page.locator(layer)).toBeHidden();
  }
  await expect(page.locator('#tp_login')).toBeVisible();
});

test('a referral greets whoever stands at the door', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await page.locator('#anon_login').waitFor();
  const greetings: string[] = [];
  page.on('dialog', (dialog) => {
    greetings.push(dialog.message());
    dialog.accept();
  });
  await page.evaluate(() => phoneDesk.openLink('morvaineapp://refer?tag=tp2'));
  await expect.poll(() => greetings).toEqual([expect.stringContaining('Login with Play Now or Google')]);
});

test('without a phone, the social network signs in by its web script', async ({ page }) => {
  await page.goto('/');
  await page.locator('#fb_login').click();
  await page
    .getByRole('dialog', { name: 'Sign in with Facebook' })
    .getByText('Sign in', { exact: true })
    .click();
  await expect(page.getByText('Select Your Character!')).toBeVisible();
});

test('a server that is away is not taken for a wrong password', async ({ page, sandbox }) => {
  await page.goto('/');
  await page.locator('#tp_login').waitFor();
  sandbox.fault('login_tp_user', 'error');
  await signIn(page);
  await expect(page.locator('#tp_login_form [role=alert]')).toContainText("can't be reached");
  await page.getByRole('button', { name: 'Reload' }).click();
  await page.locator('#tp_login_submit').click();
  await expect(page.locator('#home_content')).toBeVisible();
});

test('whom the server keeps out reads why at the door, and can sign in as somebody else', async ({
  page,
  sandbox,
}) => {
  const closed = { user: undefined, generic_error: true, response: { msg: 'Closed <b>today</b>' } };
  const words = page.getByText('Closed today', { exact: true });
  sandbox.fault('load_user', closed);
  await start(page);
  await words.click();
  await page.keyboard.press('Escape');
  sandbox.fault('load_user', closed);
  await signIn(page);
  await words.click();
  await page.keyboard.press('Escape');
  await signIn(page);
  await expect(page.locator('#home_content')).toBeVisible();
});

test('a forgotten password is renewed by mail', async ({ page, sandbox }) => {
  await page.goto('/');
  await page.locator('#tp_login').click();
  await page.locator('#tp_login_email').fill('nobody@morvaine.test');
  await page.locator('#forgot_password_link').click();
  await expect(page.locator('#reset_email')).toHaveValue('nobody@morvaine.test');
  await page.keyboard.press('Tab');
  sandbox.fault('reset_email', { msg: 'No account uses <b>this</b> email address.' });
  await page.locator('#bb_forgot_password_submit').click();
  await expect(page.locator('#reset_email_error')).toHaveText('No account uses this email address.');
  await page.locator('#reset_email').fill('player@morvaine.test');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.locator('#secure_account_bg')).toHaveCount(0);
  expect(sandbox.world.mails.at(-1)?.to).toBe('player@morvaine.test');
});
