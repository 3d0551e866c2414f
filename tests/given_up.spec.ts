import { expect, test } from './game';
import { followFromOutside, openPhone, startAtHome, toHome } from './roads';

test('what a player has given up draws nothing, and holds nothing up', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  const loading = page.locator('#loading_panel');
  const support = page.locator('#support_modal_wrapper');
  const open = async () => {
    await page.locator('#nav_more').click();
    await page.locator('#menu_support').click();
  };

  for (const giveUp of [
    () => page.keyboard.press('Escape'),
    () => page.getByRole('button', { name: 'Refresh' }).click(),
  ]) {
    sandbox.fault('load_kayako_faq', 'late', 2500);
    const late = page.waitForResponse('**/load_kayako_faq/*');
    await open();
    await expect(loading).toBeVisible();
    await giveUp();
    await expect(loading).toBeHidden();
    await page.locator('#nav_home').click();
    await page.locator('#nav_more').click();
    await page.locator('#menu_settings').click();
    await expect(page.locator('#inline_card_container')).toContainText('Settings');
    await late;
    await page.locator('#inline_card_container .closer').click();
    await expect(support).toBeHidden();
  }
  await open();
  await expect(support).toBeVisible();
});

test('a link from outside leads on, whatever is loading or has failed', async ({ page, sandbox }) => {
  await startAtHome(page);
  const openFights = () => page.evaluate(() => void DrovekMobile.openScreen('fight_list_view'));
  sandbox.fault('load_battle_list', 'late', 1500);
  const late = page.waitForResponse('**/load_battle_list/*');
  await openFights();
  await expect(page.locator('#loading_panel')).toBeVisible();
  await followFromOutside(page, 'arena');
  await expect(page.locator('#battle_arena_join_now_button')).toBeVisible();
  await late;
  await expect(page.locator('#battle_arena_join_now_button')).toBeVisible();

  sandbox.fault('load_battle_list', 'refused');
  await openFights();
  await expect(page.locator('#connection_card_close')).toBeVisible();
  await followFromOutside(page, 'profile');
  await expect(page.locator('#profile_content')).toBeVisible();
  await expect(page.locator('#connection_card_close')).toBeHidden();
});
