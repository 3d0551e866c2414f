import type { Page } from '@playwright/test';
import { expect, test } from './game';
import { openPhone, type PhoneKind, startAtHome, toHome, veteranOf } from './roads';

/** Waits for the game of a player, and opens their accounts. */
async function openAccounts(page: Page, name: string): Promise<void> {
  await page.locator('#home_content').waitFor();
  await page.locator('#nav_more').click();
  await page.locator('#menu_server').click();
  await expect(page.locator('.account-current')).toContainText(name);
}

const phones: [kind: PhoneKind, door: string][] = [
  ['android', '#anon_login'],
  ['ios', '#anon_login'],
  ['amazon-fireos', '#amz_login'],
];

for (const [kind, door] of phones) {
  test(`on ${kind}, a guest secures the account, plays two accounts in turn, and leaves`, async ({
    page,
    sandbox,
  }) => {
    test.slow();
    const { accounts, mails } = sandbox.world;
    const anna = accounts.session({ auth_network: 'fb', access_token: 'fb:anna' })!.player;
    Object.assign(anna, { stage: '', character: '2', level: 40 });
    await openPhone(page, sandbox.url, kind);
    await page.evaluate(() => {
      phoneDesk.answer('push_permission', 'allow');
      phoneDesk.answer('sign_in', 'guest');
    });
    await page.locator(door).click();
    const warden = page.getByRole('button', { name: 'Warden' });
    await warden.waitFor();
    const guest = sandbox.world.players.at(-1)!;
    // The last answer that would tell of it before the choice does.
    await expect.poll(() => sandbox.requests.map(({ path }) => path)).toContain('cache_friend_list');
    // The rest of the tutorial is a road of its own.
    guest.stage = 'conclusion';
    await warden.click();
    await page.getByRole('button', { name: 'Continue' }).click();
    const host = page.locator('#host_char_contents > *');
    await host.click();
    await host.click();
    await page.getByRole('button', { name: 'Collect Rewards' }).click();

    await openAccounts(page, guest.name);
    // Nobody could sign in to it again.
    page.once('dialog', (question) => question.dismiss());
    await page.locator('#logout_all_accounts').click();
    await page.getByRole('button', { name: 'Secure Your Account' }).click();
    await page.locator('#sec_email').fill('guest@morvaine.test');
    await page.locator('#sec_passwd').fill('shelter');
    await page.locator('#secure_account_submit').click();
    await expect(page.getByRole('alert')).toHaveText('The passwords do not match.');
    await page.locator('#sec_passwd_confirm').fill('shelter');
    await page.locator('#secure_account_submit').click();
    await page.getByRole('button', { name: 'Continue' }).click();
    await expect(page.locator('.account-guest')).toContainText('Check Your Email!');
    expect(mails.at(-1)?.to).toBe('guest@morvaine.test');

    await page.evaluate(() => phoneDesk.answer('sign_in', 'anna'));
    await page.locator('#server_connect_to_fb').click();
    await openAccounts(page, 'Anna');
    await expect(page.locator('#header_lvl_val')).toHaveText('40');
    // Whoever has only tried Facebook finds their game again.
    await page.getByRole('button', { name: guest.name }).click();
    await openAccounts(page, guest.name);
    await page.locator('#server_connect_to_fb').click();
    await openAccounts(page, 'Anna');
    await page.locator('#server_connect_to_tp').click();
    await page.locator('#tp_login_email').fill('guest@morvaine.test');
    await page.locator('#tp_login_pass').fill('shelter');
    await page.locator('#tp_login_submit').click();
    await openAccounts(page, guest.name);

    // Both are saved by now: nobody is asked again.
    await page.locator('#server_connect_to_fb').click();
    await openAccounts(page, 'Anna');
    await page.locator('#server_connect_to_tp').click();
    await openAccounts(page, guest.name);

    await page.locator('#logout_all_accounts').click();
    await expect(page.locator('#login_content')).toBeVisible();
    await page.reload();
    await expect(page.locator('#login_content')).toBeVisible();
    expect(await page.evaluate(() => Object.keys(localStorage).join())).not.toMatch(/_srv_/);
  });
}

test('whoever gives up a switch plays on, and the next switch brings one game', async ({
  page,
  sandbox,
  provokes,
}) => {
  provokes('Facebook is out of order');
  const anna = sandbox.world.accounts.session({ auth_network: 'fb', access_token: 'fb:anna' })!.player;
  Object.assign(anna, { stage: '', character: '2' });
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  await openAccounts(page, 'Rook Calloway');
  for (const answer of ['cancel', 'fail']) {
    await page.evaluate((choice) => phoneDesk.answer('sign_in', choice), answer);
    await page.locator('#server_connect_to_fb').click();
    await expect(page.getByRole('status')).toHaveText('Unable to switch accounts');
    await page.getByRole('status').click();
  }
  await expect(page.locator('.account-current')).toContainText('Rook Calloway');

  const before = sandbox.requests.length;
  await page.evaluate(() => phoneDesk.answer('sign_in', 'anna'));
  await page.locator('#server_connect_to_fb').click();
  await openAccounts(page, 'Anna');
  const asked = sandbox.requests.slice(before).map(({ path }) => path);
  expect(asked.filter((path) => path.startsWith('load_home_new'))).toHaveLength(1);
});

test('a wrong password for the other account leaves the way back to the game', async ({ page, sandbox }) => {
  const anna = sandbox.world.accounts.session({ auth_network: 'fb', access_token: 'fb:anna' })!.player;
  Object.assign(anna, { stage: '', character: '2' });
  await openPhone(page, sandbox.url, 'android');
  await page.evaluate(() => phoneDesk.answer('sign_in', 'anna'));
  await page.locator('#fb_login').click();
  await openAccounts(page, 'Anna');
  await page.locator('#server_connect_to_tp').click();
  await page.locator('#tp_login_email').fill('player@morvaine.test');
  await page.locator('#tp_login_pass').fill('wrong');
  await page.locator('#tp_login_submit').click();
  await expect(page.getByRole('alert')).toHaveText('Invalid Email / Password Combination');
  await page.locator('#bb_back_to_login_screen').click();
  await expect(page.locator('.account-current')).toContainText('Anna');
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')));
  await expect(page.locator('#menu_panel')).toBeVisible();
});

test('whoever plays without an address gives one at home, confirms it, and is rewarded', async ({
  page,
  sandbox,
}) => {
  const rook = veteranOf(sandbox);
  rook.email = undefined;
  sandbox.fault('load_home_new', {
    link_state: { fp_reward: 25, warning_msg: 'It is <b>not safe</b> yet.' },
  });
  await startAtHome(page);
  await page.locator('#tessaro_id_banner').click();
  const card = page.getByRole('dialog');
  await expect(card).toContainText('It is not safe yet.');
  await card.getByPlaceholder('Email Address').fill('rook@morvaine.test');
  await card.getByRole('button', { name: 'Upgrade Account' }).click();
  await expect(card).toContainText('Is rook@morvaine.test right?');
  expect(rook.email).toBeUndefined();
  await card.getByRole('button', { name: 'Confirm Email' }).click();
  await expect(card).toContainText('We have sent you a verification email.');

  const [mail] = sandbox.world.mails;
  mail?.action?.run('new password');
  await startAtHome(page, { email: 'rook@morvaine.test', pass: 'new password' });
  await expect(card).toContainText('You have earned 25 Relief Credits');
});
