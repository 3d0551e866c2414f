import { expect, test } from './game';
import { openPhone, toHome } from './roads';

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
    sandbox.fault('load_kayako_faq', 'late', 1500);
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
