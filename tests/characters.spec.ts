import { expect, test } from './game';
import { newcomer, start } from './roads';

test('a choice that does not reach the server can be made again', async ({ page, sandbox, provokes }) => {
  provokes('selectChar failed');
  await start(page, newcomer);
  sandbox.fault('do_char_select', 'error');
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await expect(page.getByText('Unable to Change Character')).toBeVisible();
  await expect(page.getByText('You Have Selected')).toHaveCount(0);
  await page.getByRole('button', { name: 'Reload' }).click();
  await page.getByRole('button', { name: 'Medic' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  expect(sandbox.world.accounts.find('newcomer@morvaine.test')?.character).toBe('6');
});
