import { expect, test } from './game';
import { startAtHome, veteranOf } from './roads';

const banner = '.header_nps_warning_warning';

test('a rating is sent with its reason, and nobody is asked again', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  Object.assign(player, { surveyDue: true, email: undefined });
  await startAtHome(page);
  await page.locator(banner).click();
  const confirm = page.getByRole('button', { name: 'OK, got it!' });
  await confirm.click();
  await expect(page.getByRole('alert')).toHaveText('Please select a rating before submitting.');
  await page.getByRole('slider').fill('9');
  await page.getByRole('textbox').fill('The wolves');
  await confirm.click();
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect.poll(() => sandbox.world.surveys).toMatchObject([{ rating: '9', reason: 'The wolves' }]);
  await page.locator('#nav_home').click();
  await expect(page.locator(banner)).toBeHidden();
});

test('a skipped survey is not offered again', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  player.surveyDue = true;
  await startAtHome(page);
  await page.locator(banner).click();
  await page.getByRole('button', { name: 'Skip' }).click();
  await expect(page.locator('#nps_panel_contents')).toHaveCount(0);
  await expect.poll(() => player.surveyDue).toBe(false);
  await expect(page.locator(banner)).toBeHidden();
  expect(sandbox.world.surveys).toEqual([]);
});
