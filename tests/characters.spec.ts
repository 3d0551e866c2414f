import { expect, test } from './game';
import { newcomer, start, startAt } from './roads';

test('a choice that does not reach the server can be made again', async ({ page, sandbox, provokes }) => {
  provokes('selectChar failed');
  await start(page, newcomer);
  sandbox.fault('do_char_select', 'error');
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await expect(page.getByText('Unable to Change Character')).toBeVisible();
  await expect(page.getByText('You Have Selected')).toHaveCount(0);
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'Reload' }).click()]);
  await page.getByRole('button', { name: 'Medic' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  expect(sandbox.world.accounts.find('newcomer@morvaine.test')?.character).toBe('6');
});

test('the keyboard leads from the chosen character on, not to the others beneath', async ({ page }) => {
  await start(page, newcomer);
  await page.getByRole('button', { name: 'Medic' }).press('Enter');
  const next = page.getByRole('button', { name: 'Continue' });
  await next.waitFor();
  await page.keyboard.press('Tab');
  await expect(next).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByText('You Have Selected')).toHaveCount(1);
});

test('who changes their character sees it on the profile and in the header', async ({ page }) => {
  await startAt(page, 'profile_view');
  await page.locator('#bb_profile_char').click();
  await page.locator('.character', { hasText: 'Hunter' }).click();
  await page.getByRole('button', { name: 'Choose' }).click();
  await expect(page.getByText('Character Changed')).toBeVisible();
  await expect(page.locator('#header_picture')).toHaveAttribute('src', /hunter/);
});
