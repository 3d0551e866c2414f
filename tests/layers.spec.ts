import { expect, test } from './game';
import { openPhone, startAtHome, toHome } from './roads';

test('what comes up last lies on top, and a new screen beneath takes all of it away', async ({ page }) => {
  await startAtHome(page);
  const open = () => page.locator('#layers > *').evaluateAll((layers) => layers.map(({ id }) => id));
  await page.evaluate(() => {
    const game = _framework!;
    game.getPersistentView('card').render('modal', 'Full');
    game.getPersistentView('inline_card').render('modal', 'Inline');
    game.getPersistentView('modal_view').render('Packs');
    game.getPersistentView('generic_response_view').successResponse('Done');
  });
  expect(await open()).toEqual(['card_container', 'inline_card_container', 'modal_container']);
  const top = await page.evaluate(() => document.elementFromPoint(160, 500)?.closest('#layers > *')?.id);
  expect(top).toBe('modal_container');
  await expect(page.locator('#generic_sent_message_container')).toBeInViewport();
  await page.evaluate(() => DrovekMobile.openScreen('land_view'));
  await page.locator('#land_content_wrapper, #shop_content_wrapper').first().waitFor();
  expect(await open()).toEqual([]);
});

test('the back button asks before it leaves the game, and takes the question back', async ({
  page,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  const question = page.getByRole('dialog').filter({ hasText: 'Are you sure you want to exit the game?' });
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Cancel' }).last().click();
  await expect(question).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(question).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(question).toBeHidden();
});

test('a card that has to load comes after the request that is under way', async ({ page, sandbox }) => {
  await startAtHome(page);
  await page.locator('#nav_more').click();
  sandbox.fault('load_kayako_help', 'late', 1000);
  await page.evaluate(() => void _framework!.ask('load_kayako_help', { suppress_load_fn: true }));
  await page.locator('#menu_settings').click();
  await expect(page.locator('#inline_card_container')).toContainText('Settings');
});

for (const phone of ['android', 'web'] as const) {
  test(`on ${phone}, a back press closes what lies on top, and only that`, async ({ page, sandbox }) => {
    if (phone === 'web') await page.goto('/');
    else await openPhone(page, sandbox.url, phone);
    await toHome(page);
    await page.locator('#nav_more').click();
    await page.locator('#menu_support').click();
    await page.locator('#support_modal_wrapper').waitFor();
    await page.evaluate(() => {
      const game = _framework!;
      game.getPersistentView('inline_card').render('modal', 'Inline');
      game.getPersistentView('card').render('new_inventory', { name: 'Crowbar', att: 1, def: 2 });
    });
    const layers = ['#card_container', '#inline_card_container', '#support_modal_wrapper'];
    for (const layer of layers) {
      for (const open of layers.slice(layers.indexOf(layer))) await expect(page.locator(open)).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(page.locator(layer)).toHaveCount(0);
    }
    await expect(page.locator('#menu_panel')).toBeVisible();
  });
}

test('the keyboard reaches nothing under a card, and all of it afterwards', async ({ page }) => {
  await startAtHome(page);
  await page.locator('#nav_more').click();
  await page.locator('#menu_settings').click();
  const home = page.locator('#nav_home');
  await expect(page.locator('#settings_first_name')).toBeVisible();
  await home.focus();
  await expect(home).not.toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.locator('#inline_card_container')).toBeHidden();
  await home.focus();
  await expect(home).toBeFocused();
});

test('a double tap that closes a card opens nothing beneath it', async ({ page }) => {
  await startAtHome(page);
  const door = (await page.locator('#bb_home_quests').boundingBox())!;
  await page.evaluate(() => _framework!.getPersistentView('inline_card').render('modal', 'Inline'));
  const card = page.locator('#inline_card_container');
  // The way out lies over the door.
  await card.evaluate((element) => {
    element.classList.add('alert-close');
  });
  await page.waitForTimeout(350);
  await page.mouse.dblclick(door.x + 8, door.y + 20, { delay: 20 });
  await expect(card).toBeHidden();
  await page.waitForTimeout(400);
  await expect(page.locator('#home_content')).toBeVisible();
  await page.mouse.click(door.x + 8, door.y + 20);
  await expect(page.locator('#home_content')).toBeHidden();
});
