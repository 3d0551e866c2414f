import { expect, test } from './game';
import { followFromOutside, openPhone, signIn, start, startAt, startAtHome, toHome } from './roads';

test('a lost connection covers the game within seconds, and gives it back', async ({
  page,
  context,
  sandbox,
}) => {
  await startAtHome(page);
  const card = page.getByRole('dialog').filter({ hasText: 'Connection lost' });
  await context.setOffline(true);
  await expect(card).toBeVisible();
  await card.getByRole('button', { name: 'Retry' }).click();
  await expect(card).toBeVisible();
  await followFromOutside(page, `profile/user/${sandbox.world.players[0]!.id}`);

  await context.setOffline(false);
  await expect(card).toBeHidden();
  await expect(page.locator('#home_content')).toBeVisible();
  // A link that was tapped meanwhile leads on.
  await expect(page.locator('#profile_modal_content')).toBeVisible();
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
    // Nor does it come at the second try.
    sandbox.fault('load_home_new', 'error');
    await card.getByRole('button', { name: 'Reload' }).click();
    await page.getByRole('dialog').filter({ hasText: 'could not answer' }).getByRole('button').click();
    await expect.poll(since).toContain('load_home_new/');
    // Only the screen was loaded, not the whole game.
    expect(since()).not.toContain('load_user/');
    await expect(card).toBeHidden();
    await expect(page.locator('#loading_panel')).toBeHidden();
    await expect(page.locator('#home_content')).toBeVisible();
  });
}

test('a page that got lost on the way back comes once the player does, or the connection', async ({
  page,
  context,
  sandbox,
  provokes,
}) => {
  provokes('Unable to Revert');
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  const outbreaks = page.locator('#quest_collection');
  await page.evaluate(() => DrovekMobile.openScreen('quest_list_view'));
  await page.evaluate(() => DrovekMobile.openScreen('fight_list_view'));
  await page.route(
    '**/load_quest/',
    async (route) => {
      await page.evaluate(() => phoneDesk.pause());
      await route.abort('connectionfailed');
    },
    { times: 1 },
  );
  const lost = page.waitForEvent('requestfailed');
  await page.evaluate(() => phoneDesk.back());
  await lost;
  await page.evaluate(() => phoneDesk.resume());
  await expect(outbreaks).toBeVisible();

  await context.setOffline(true);
  await page.evaluate(() => phoneDesk.back());
  await context.setOffline(false);
  await expect(page.locator('#home_content')).toBeVisible();
});

test('where there is no screen to go back to, "Reload" starts the game anew', async ({ page, sandbox }) => {
  await page.goto('/');
  sandbox.fault('load_home_new', 'error');
  await signIn(page);
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.locator('#home_content')).toBeVisible();
});

test('a screen that loses a part of itself each time holds nobody', async ({ page, sandbox }) => {
  await startAt(page, 'arming_view');
  for (const _try of [1, 2, 3]) sandbox.fault('toggle_loadout_and_get_arming_data', 'error');
  await page.locator('#loadout_B').click();
  for (const _try of [1, 2]) {
    const lost = page.waitForResponse('**/toggle_loadout_and_get_arming_data/**');
    await page.getByRole('button', { name: 'Reload' }).click();
    await lost;
  }
  await expect(page.locator('#home_content')).toBeVisible();
});

test('what was being written outlives a game that starts anew', async ({ page, sandbox }) => {
  const name = page.locator('#name_change_val');
  await startAt(page, 'profile_view');
  await page.locator('#bb_profile_name').click();
  await name.fill('Ash Marrow');
  sandbox.fault('change_name', 'error');
  await page.locator('#bb_change_name').click();
  const loaded = page.waitForEvent('load');
  for (const _try of [1, 2]) {
    sandbox.fault('load_profile', 'error');
    await page.getByRole('button', { name: 'Reload' }).click();
  }
  await loaded;
  await page.locator('#home_content').waitFor();
  await page.evaluate(() => DrovekMobile.openScreen('profile_view'));
  await page.locator('#bb_profile_name').click();
  await expect(name).toHaveValue('Ash Marrow');
});

test('a saved sign-in that the server cannot answer still leads in', async ({ page, sandbox, provokes }) => {
  provokes('Unable to load user');
  sandbox.fault('load_user', 'error');
  await start(page);
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.locator('#home_content')).toBeVisible();
});

test('a card that closes because it could not be loaded leaves the reason behind', async ({
  page,
  sandbox,
}) => {
  await startAt(page, 'menu_view');
  sandbox.fault('load_bank_info', 'error');
  await page.locator('#menu_bank').click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.locator('#menu_bank')).toBeVisible();
});

const unread = 'The game server sent an answer that could not be read.';

for (const [screen, deed, path] of [
  ['quest_list_view', '.quest-action', 'do_quest'],
  ['shop_crate_view', '.buy-crate', 'buy_crate'],
  ['inventory_view', '.item-action', 'do_item_buy_new'],
  ['goals_view', '.daily_rewards', 'get_daily_reward_data'],
] as const) {
  test(`whoever taps ${deed} hears that the answer could not be read`, async ({ page, sandbox }) => {
    await startAt(page, screen);
    sandbox.fault(path, null);
    await page.locator(deed).first().click();
    await expect(page.locator('#generic_sent_message_container')).toHaveText(unread);

    if (screen === 'quest_list_view') await page.evaluate(() => DrovekMobile.openScreen('quest_list_view'));
    sandbox.fault(path, 'not_json');
    await page.locator(deed).first().click();
    const card = page.getByRole('dialog').filter({ hasText: unread });
    await card.getByRole('button', { name: 'Reload' }).click();
    await expect(card).toBeHidden();
    await expect(page.locator('#game_content')).not.toBeEmpty();
  });
}

test('whoever buys hears it, too, when nobody can read what came of it', async ({
  page,
  sandbox,
  provokes,
}) => {
  provokes('TypeError');
  await startAt(page, 'inventory_view');
  sandbox.fault('do_item_buy_new', { response: { txn: false, msg: 3 } });
  await page.locator('.item-action').first().click();
  await expect(page.locator('#generic_sent_message_container')).toHaveText(unread);
});

test('what home asks for by itself fails without a word, and is asked for again', async ({
  page,
  sandbox,
}) => {
  for (const path of ['get_carousel_data', 'get_goals_data', 'do_load_mobile_chat'])
    sandbox.fault(path, 'not_json');
  await startAtHome(page);
  const asked = (path: string) => sandbox.requests.filter((request) => request.path.startsWith(path)).length;
  await expect.poll(() => [asked('get_carousel_data'), asked('get_goals_data')]).toEqual([1, 1]);
  await page.waitForTimeout(300);
  await expect(page.locator('#card_container')).toHaveCount(0);
  await page.locator('#nav_home').click();
  await expect.poll(() => [asked('get_carousel_data'), asked('get_goals_data')]).toEqual([2, 2]);
});
