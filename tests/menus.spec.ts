import { expect, test } from './game';
import { startAtHome, veteranOf } from './roads';

test('the short menu leads between the main places, and closes without going anywhere', async ({
  page,
  sandbox,
}) => {
  veteranOf(sandbox).level = 9;
  await startAtHome(page);
  await page.locator('#nav_more').click();
  const title = page.locator('#app_title');
  const menu = page.locator('#quick_view_menu');

  await title.click();
  await expect(menu.locator('#bb_quick_menu_bosses_disabled')).toContainText('Unlock at Level 10');
  await page.keyboard.press('Escape');
  await expect(menu).toHaveCount(0);
  await expect(title).toHaveText('MORE');

  await title.click();
  await menu.getByRole('button', { name: 'HOME' }).click();
  await expect(page.locator('#home_content')).toBeVisible();
  await expect(menu).toHaveCount(0);
  await title.click();
  await expect(menu.getByRole('button', { name: 'HOME' })).toHaveAttribute('aria-current', 'page');
  await page.locator('#quick_view_menu_wrapper').click({ position: { x: 310, y: 400 } });
  await expect(menu).toHaveCount(0);
});
