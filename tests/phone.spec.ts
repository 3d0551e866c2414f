import type { Page } from '@playwright/test';
import { expect, test } from './game';
import { openPhone, signInIsSaved, startIsOver, toHome } from './roads';

async function restart(page: Page): Promise<void> {
  await page.reload();
  await page.waitForFunction(() => _framework);
}

const network = (page: Page) => page.evaluate(() => _framework!.getNetwork());

const providers = [
  ['android', 'qAuthFB', 'fb'],
  ['android', 'qAuthGoogle', 'gg'],
  ['ios', 'qAuthApple', 'aa'],
  ['amazon-fireos', 'qAuthAmazon', 'anon'],
] as const;

for (const [kind, operation, key] of providers) {
  test(`on ${kind}, ${operation} can fail, be cancelled, and last`, async ({ page, sandbox, provokes }) => {
    provokes(`Auth :: ${operation}`);
    await openPhone(page, sandbox.url, kind);
    const signIn = (answer: string) =>
      page.evaluate(
        async ([name, choice]) => {
          phoneDesk.answer('sign_in', choice);
          return _framework![name]().catch(() => 'refused');
        },
        [operation, answer] as const,
      );
    expect(await signIn('fail')).toBe('refused');
    expect(await signIn('cancel')).toBe('refused');
    expect(await network(page)).toBe(false);
    expect(await signIn('anna')).toBe(true);
    await signInIsSaved(page);
    await restart(page);
    await expect.poll(() => network(page)).toBe(key);

    await page.evaluate(() => _framework!.qLogout());
    await restart(page);
    expect(await network(page)).toBe(false);
  });
}

test('a person answers on the screen of the phone', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await page.evaluate(() => void _framework!.qAuthFB().catch(() => {}));
  const sheet = page.getByRole('dialog', { name: 'Sign in with Facebook' });
  await page.keyboard.press('Escape');
  await expect(sheet).toBeHidden();
  await page.evaluate(() => void _framework!.qAuthFB());
  await sheet.getByRole('textbox').fill('boris');
  await sheet.getByRole('button', { name: 'Sign in' }).click();
  await expect.poll(() => network(page)).toBe('fb');
});

test('a message and a link that are tapped give their paths to the app', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  const read = () =>
    page.evaluate(() => {
      _framework!.checkDeepLink();
      return _framework!.getDeepLinkArray();
    });
  const push = () => page.evaluate(() => phoneDesk.push({ data: '{"redirect":"boss/view/5/"}' }));
  await push();
  expect(await read()).toBe(false);
  await page.evaluate(() => phoneDesk.pause());
  await push();
  expect(await read()).toEqual(['boss', 'view', '5']);
  const open = () => page.evaluate(() => phoneDesk.openLink('morvaineapp://profile/user/2/'));
  await open();
  expect(await read()).toEqual(['profile', 'user', '2']);
  // At every return the attribution service brings it, too.
  await page.evaluate(() => phoneDesk.resume());
  expect(await read()).toBe(false);
  await open();
  expect(await read()).toEqual(['profile', 'user', '2']);
});

test('a link is followed, too, by a phone that has no connection yet as it wakes up', async ({
  page,
  context,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  await context.setOffline(true);
  await page.evaluate(() => phoneDesk.openLink('morvaineapp://battle'));
  await context.setOffline(false);
  await expect(page.locator('#battle_list')).toBeVisible();
});

test("an iPhone's message leads on at once where it is tapped over the running game", async ({
  page,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'ios');
  await page.evaluate(() => phoneDesk.answer('push_permission', 'cancel'));
  await toHome(page);
  await page.evaluate(() => phoneDesk.tapMessage({ data: '{"redirect":"profile"}' }));
  await expect(page.locator('#profile_content')).toBeVisible();
});

test("an iPhone's player is where they were after Facebook's dialog", async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'ios');
  await page.evaluate(() => phoneDesk.answer('push_permission', 'cancel'));
  await page.evaluate(() => phoneDesk.answer('share', 'share'));
  await toHome(page);
  await page.evaluate(() => DrovekMobile.openScreen('boss_list_view'));
  const bosses = page.getByRole('tab', { name: 'Coop Boss' });
  await bosses.waitFor();
  await page.evaluate(() => _framework!.qPlugin('QorSocial', 'qPostFBRequest', [{ method: 'share' }]));
  await startIsOver(page, sandbox);
  await expect(bosses).toBeVisible();
});

test('what was being written is there again after the phone has ended the app', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await page.evaluate(() => phoneDesk.answer('push_permission', 'cancel'));
  await toHome(page);
  await signInIsSaved(page);
  const write = async () => {
    await page.locator('#home_content').waitFor();
    await page.evaluate(() => DrovekMobile.openScreen('profile_view'));
    await page.locator('#bb_profile_name').click();
    return page.locator('#name_change_val');
  };
  await (await write()).fill('Ash Marrow');
  await Promise.all([
    page.waitForEvent('load'),
    page.evaluate(() => {
      phoneDesk.pause();
      phoneDesk.kill();
    }),
  ]);
  await expect(await write()).toHaveValue('Ash Marrow');
});
