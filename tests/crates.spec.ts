import { expect, test } from './game';
import { openPhone, startAt, startAtHome, toHome, veteranOf } from './roads';

const result = '#crate_result';

test('crates are bought one after another, and none without the credits for it', async ({
  page,
  sandbox,
}) => {
  const player = veteranOf(sandbox);
  player.credits = 66;
  await startAtHome(page);
  await page.locator('#nav_shop').click();
  await page.locator('.show-crates').click();
  await page.locator('.open-crate').first().click();
  await page.locator('#show_crate_info_verbose').click();
  await expect(page.locator('#legendary_crate_wrapper')).toContainText('Battle Tank');
  await page.locator('#crate_info .buy-crate').first().dblclick();
  await expect(page.locator(`${result} .reward`)).toHaveCount(1);
  expect(player.credits).toBe(21);

  await page.locator(`${result} .buy-crate`).first().click();
  await expect(page.locator('#attribute_response_panel_contents')).toContainText('24 more');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.locator('.buy-crate[data-offer="1"]').click();
  await expect(page.locator(result)).toContainText('Novice');
  expect(player.crates).toHaveLength(2);

  await page.locator(`${result} .alert-close`).click();
  await page.locator('#crates_history_header').click();
  await expect(page.locator('.open-crate-history')).toHaveCount(2);
});

test("three master crates come from the phone's store at once", async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  await page.locator('#nav_shop').click();
  await page.locator('.show-crates').click();
  await page.evaluate(() => phoneDesk.answer('buy', 'pay'));
  await page.locator('.buy-crate-direct-pay').last().click();
  await expect(page.locator(`${result} .reward`)).toHaveCount(3);
});

test('loyalty points buy what nothing else does, as far as they go', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  await startAt(page, 'shop_loyalty_view');
  await page.locator('#buy_qty_41').selectOption('2');
  const machete = page.locator('#inventory_list_entry_41');
  await machete.locator('.item-action').click();
  await page.locator('.result-box').click();
  await expect(page.locator('#shop_loyalty_available_text')).toHaveText('400');
  await expect(machete.locator('.item-own-count-41')).toHaveText('2');
  // Whoever comes back begins with one: the price on the button is that of one.
  await page.locator('.show-crates').click();
  await page.locator('.show-loyalty').click();
  await expect(page.locator('#buy_qty_41')).toHaveValue('1');

  await page.locator('#inventory_list_entry_43 .item-action').click();
  await expect(page.locator('#attribute_response_panel_contents')).toContainText('20');
  await page.getByRole('button', { name: 'Continue' }).click();
  expect(player.loyalty.points).toBe(400);

  await page.locator('#loyalty_info_content').click();
  await page.getByRole('tab', { name: 'Gold' }).click();
  await expect(page.locator('#loyalty_info_desc_container')).toContainText('Earn 4,000');
});
