import { receiptFor } from '../sandbox/world/sales';
import { googlePlay } from '../src/phone/bridge/test_google_play';
import { keychain } from '../src/phone/bridge/test_keychain';
import { expect, test } from './game';
import { toHome, veteranOf } from './roads';
import { answering, openShell } from './shell';

const phone = {
  'NetworkStatus.getConnectionInfo': () => 'wifi',
  'Globalization.dateToString': () => ({ value: '3:45 PM' }),
  'FacebookConnectPlugin.getLoginStatus': () => ({ status: 'unknown' }),
};

test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

test('the app of an iPhone starts, lets a player in through Apple and knows them again', async ({
  page,
  sandbox,
}) => {
  const native = answering({
    ...phone,
    'Device.getDeviceInfo': () => ({ platform: 'iOS', version: '26.1', uuid: 'uuid', model: 'iPhone18,1' }),
    'BuildInfo.init': () => ({ version: '3.17.0', versionCode: '42' }),
    ...keychain(),
    'SignInWithApple.signin': () => ({ identityToken: 'aa:anna', authorizationCode: 'secret' }),
  });
  const disk = await openShell(page, 'ios', sandbox.url, native);
  await page.locator('#aa_login').click();
  await expect(page.getByText('Select Your Character!')).toBeVisible();
  await expect.poll(() => disk.has('saved_auth.json')).toBe(true);
  // From now on it runs the copy in its data folder.
  await page.reload();
  await expect(page.getByText('Select Your Character!')).toBeVisible();
});

test('the app of an Android phone starts, lets a player in and sells credits', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  player.energy.spend(player.energy.value);
  player.credits = 3;
  const native = answering({
    ...phone,
    'Device.getDeviceInfo': () => ({ platform: 'Android', version: '16', uuid: 'uuid', model: 'Pixel 9' }),
    'BuildInfo.init': () => ({ version: '3.17.0', versionCode: 42 }),
  });
  for (const [name, operation] of Object.entries(googlePlay(receiptFor).operations)) {
    native[`InAppBillingPlugin.${name}`] = (args, answer) =>
      operation(
        args,
        (value) => answer(true, value),
        (reason) => answer(false, reason),
      );
  }
  await openShell(page, 'android', sandbox.url, native);
  await toHome(page);
  await page.locator('#nav_shop').click();
  await page.locator('.vital-action').first().click();
  await page.locator('.credit-select').first().click();
  await expect(page.locator('#purchase_response')).toContainText('100 RC');
  expect(player.credits).toBe(103);
});
