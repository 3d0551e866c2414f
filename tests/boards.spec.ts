import { expect, test } from './game';
import { startAt, startAtHome } from './roads';

test('the world board turns its pages without gaps or doubles, and keeps them for a while', async ({
  page,
  sandbox,
}) => {
  await startAtHome(page);
  await page.locator('#nav_more').click();
  await page.locator('#menu_leaderboard').click();
  await page.locator('#toggle_world').click();
  const ids = (): Promise<(string | undefined)[]> =>
    page
      .locator('#leaderboard_rows .user-profile-link')
      .evaluateAll((names) => names.map((name) => name.dataset.uid));
  const seen = await ids();
  const ranks = page.locator('#leaderboard_rows td:first-child');
  for (const first of ['31', '61']) {
    await page.getByRole('button', { name: 'Load More' }).click();
    await expect(ranks.first()).toHaveText(first);
    seen.push(...(await ids()));
  }
  expect([seen.length, new Set(seen).size]).toEqual([90, 90]);
  await expect(page.locator('#player_rank_world')).toContainText('Rook Calloway');

  const asked = sandbox.requests.length;
  await page.getByRole('button', { name: 'Load Previous' }).click();
  await expect(ranks.first()).toHaveText('31');
  expect(sandbox.requests.slice(asked).filter(({ path }) => path.includes('leaderboard'))).toEqual([]);

  // Another column and another filter begin at their first page.
  await page.getByRole('button', { name: 'Vault' }).click();
  await expect(page.getByRole('button', { name: 'Load Previous' })).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Vault' })).toHaveAttribute('aria-pressed', 'true');
});

test('a board leads to players and factions, and back by its arrow', async ({ page }) => {
  await startAt(page, 'leaderboard_view');
  const name = page.locator('#leaderboard_rows .user-profile-link').first();
  const friend = (await name.textContent())!;
  await name.click();
  await expect(page.locator('#profile_modal_content')).toContainText(friend);
  await page.locator('#profile_modal_content .closer').first().click();
  await expect(page.locator('#profile_modal_content')).toHaveCount(0);
  await expect(name).toBeVisible();

  await page.locator('#leaderboard_header_back').click();
  await expect(page.locator('#home_content')).toBeVisible();
  await expect(page.locator('#leaderboard_view_container')).toHaveCount(0);

  await page.evaluate(() => DrovekMobile.openScreen('leaderboard_view'));
  await page.locator('#toggle_faction').click();
  await page.locator('#leaderboard_rows .user-profile-link').first().click();
  await expect(page.locator('#faction_content')).toBeVisible();
  await expect(page.locator('#leaderboard_view_container')).toHaveCount(0);
});
