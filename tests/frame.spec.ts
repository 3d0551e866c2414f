import type { ScreenName } from '../src/app/screens';
import { expect, test } from './game';
import { start, startAtHome, startIsOver, veteranOf } from './roads';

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

test("a picture that doesn't load leaves an empty frame, which the next one fills", async ({
  page,
  sandbox,
}) => {
  await page.route('**/torn.png', (route) => route.abort());
  veteranOf(sandbox).portrait = 'torn.png';
  await startAtHome(page);
  const face = page.locator('#header_picture');
  const width = () => face.evaluate((picture: HTMLImageElement) => picture.naturalWidth);
  await expect.poll(width).toBe(1);
  veteranOf(sandbox).portrait = 'portraits/1.png';
  await page.locator('#nav_home').click();
  await expect.poll(width).toBeGreaterThan(1);
});

// Asked for by the table of screens, and by a view itself.
for (const [action, screen] of [
  ['load_loyalty', 'shop_loyalty_view'],
  ['load_faction', 'faction_view'],
] as const) {
  test(`the server says why ${screen} is closed`, async ({ page, sandbox }) => {
    await startAtHome(page);
    await startIsOver(page, sandbox);
    sandbox.fault(action, { generic_error: true, response: { msg: 'Closed for <b>repairs</b>' } });
    await page.evaluate((name) => DrovekMobile.openScreen(name), screen);
    await expect(page.locator('#card_container')).toContainText('Closed for repairs');
    await expect(page.locator('#home_content')).toBeVisible();
  });
}

test('where home is closed at a start, the rest of the game begins', async ({ page, sandbox }) => {
  sandbox.fault('load_home_new', { generic_error: true, response: { msg: 'Closed for repairs' } });
  await start(page);
  await page.getByText('Closed for repairs').waitFor();
  await expect.poll(() => sandbox.requests.map(({ path }) => path)).toContain('get_goals_data/');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('#home_content')).toBeVisible();
});

test('a step back finds a screen where it was left, but outbreaks at their top', async ({ page }) => {
  await startAtHome(page);
  const place = () => page.locator('#page_wrapper').evaluate(({ scrollTop }) => scrollTop);
  const leave = async (screen: ScreenName, row: string) => {
    await page.evaluate((name) => DrovekMobile.openScreen(name), screen);
    await page.locator(row).first().waitFor();
    await page.mouse.move(160, 300);
    await page.mouse.wheel(0, 100);
    await expect.poll(place).toBe(100);
  };

  await leave('fight_list_view', '.attack-user-action');
  await page.locator('.attack-user-action').nth(4).click();
  await page.locator('#bb_fight_back_to_list').click();
  await expect.poll(place).toBe(100);

  // Its list comes after a second answer.
  await leave('gifts_share_view', '.gift');
  await leave('quest_list_view', '.job');
  await page.evaluate(() => DrovekMobile.openScreen('goals_view'));
  await page.locator('#goals_panel').waitFor();
  await page.locator('#header_back').click();
  await page.locator('.job').first().waitFor();
  expect(await place()).toBe(0);
  await page.locator('#header_back').click();
  await expect.poll(place).toBe(100);
  await expect(page.locator('.gift').first()).toBeAttached();
});

test('a new build leaves a developer where they were, with the way back', async ({ page, sandbox }) => {
  await startAtHome(page);
  await startIsOver(page, sandbox);
  await page.evaluate(() => DrovekMobile.openScreen('faction_list_view'));
  await page.locator('#fid_91').click();
  await page.getByRole('button', { name: /Members/ }).click();
  const title = page.locator('#app_title');
  await expect(title).toHaveText('Members');
  await page.mouse.move(160, 300);
  await page.mouse.wheel(0, 60);
  const place = () => page.locator('#page_wrapper').evaluate(({ scrollTop }) => scrollTop);
  await expect.poll(place).toBe(60);

  const reloaded = page.waitForEvent('load');
  sandbox.reload();
  await reloaded;
  await expect(title).toHaveText('Members');
  await expect.poll(place).toBe(60);
  await page.locator('#header_back').click();
  await expect(title).toHaveText('Night Owls');
});
