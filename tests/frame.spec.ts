import { expect, test } from './game';
import { startAtHome, veteranOf } from './roads';

test('the frame tells what was spent and where the player is, and leads back', async ({ page, sandbox }) => {
  await startAtHome(page);
  const bar = page.getByRole('navigation');
  const energy = page.getByRole('button', { name: /^Energy/ });
  await expect(energy).toHaveAccessibleName('Energy 41/60');

  const player = veteranOf(sandbox);
  player.energy.spend(36);
  player.earnCredits(5);
  await bar.getByRole('button', { name: 'Home' }).click();
  await expect(page.locator('#bb_header_mod_en')).toHaveText('-36');
  await expect(page.locator('#bb_header_mod_fp')).toHaveText('+5');
  await expect(energy).toHaveAccessibleName('Energy 5/60');
  await expect(page.locator('.header-mod')).toHaveCount(0);

  await bar.getByRole('button', { name: 'More' }).click();
  await expect(page.locator('#app_title')).toHaveText('MORE');
  await expect(page.locator('#nav_more')).toHaveAttribute('aria-current', 'page');
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page.locator('#home_content')).toBeVisible();
  await expect(page.locator('#nav_home')).toHaveAttribute('aria-current', 'page');
});

// Asked for by the table of screens, and by a view itself.
for (const [action, screen] of [
  ['load_loyalty', 'shop_loyalty_view'],
  ['load_faction', 'faction_view'],
] as const) {
  test(`the server says why ${screen} is closed`, async ({ page, sandbox }) => {
    await startAtHome(page);
    await page.waitForLoadState('networkidle');
    sandbox.fault(action, { generic_error: true, response: { msg: 'Closed for repairs' } });
    await page.evaluate((name) => DrovekMobile.openScreen(name), screen);
    await expect(page.locator('#card_container')).toContainText('Closed for repairs');
    await expect(page.locator('#home_content')).toBeVisible();
  });
}
