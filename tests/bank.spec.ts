import { expect, test } from './game';
import { startAtHome, veteranOf } from './roads';

test('cash goes to the bank and back as it was typed, and every figure follows', async ({
  page,
  sandbox,
}) => {
  const player = veteranOf(sandbox);
  Object.assign(player, { cash: 5_000, bank: 100 });
  await startAtHome(page);
  await page.locator('.header-picture').click();
  await page.locator('#bb_profile_bank').click();
  const amount = page.locator('#deposit_amount');
  await amount.click();
  await page.keyboard.type('$1,500');
  // The balance alone tells that it was done.
  sandbox.fault('do_deposit', 'bare');
  await page.locator('.deposit-action').dblclick();
  await expect(page.locator('#bank_balance')).toHaveText('$1,450');
  await expect(page.locator('#cash_balance')).toHaveText('$3,500');
  await expect(page.locator('#profile_bank_balance')).toHaveText('1,450');
  await expect(amount).toHaveValue('$0');

  // Entered and left, the field says the same again.
  await page.locator('#withdraw_amount').click();
  await page.locator('.withdraw-action').click();
  await expect(page.getByText('Enter how much')).toBeVisible();
  await page.locator('.withdraw-all-action').click();
  await expect(page.locator('#user_bank_balance')).toHaveText('$0');
  expect(player).toMatchObject({ cash: 4_950, bank: 0 });
  const sent = sandbox.requests.filter(({ path }) => /^do_(deposit|withdraw)/.test(path));
  expect(sent.map(({ form }) => form.cash)).toEqual(['$1,500', '$0', undefined]);

  // The toast that tells of it leaves the way out free.
  player.cash = 900_000;
  await amount.fill('250000');
  await page.locator('.deposit-action').click();
  await expect(page.getByText('fee of $25,000')).toBeVisible();
  await page.locator('#inline_card_container .closer').click({ timeout: 2000 });
});
