import { expect, test } from './game';
import { signIn, startAtHome, veteranOf } from './roads';

test('a lock tells when its feature opens, and goes once the player has seen it open', async ({
  page,
  sandbox,
}) => {
  const player = veteranOf(sandbox);
  player.level = 5;
  player.seenFeatures = { ...player.seenFeatures, inventory: 0 };
  await startAtHome(page);
  const panel = page.locator('#gated_info_panel_contents');

  await page.locator('#bb_home_guild_disabled').click();
  await expect(panel).toContainText('Unlock at Level 6');
  await panel.getByRole('button', { name: 'Continue' }).click();
  await page.locator('#bb_home_inventory_disabled').click();
  await expect(panel).toContainText('New feature unlocked!');
  await panel.getByRole('button', { name: "I'm Ready" }).click();
  await expect(page.locator('#shop_inventory')).toBeVisible();
  await page.locator('#header_back').click();
  await expect(page.locator('#bb_home_inventory')).toBeVisible();
  await expect.poll(() => player.seenFeatures.inventory).toBe(1);

  // The player comes to a locked screen by a way that knows nothing of locks.
  await page.evaluate(() => DrovekMobile.setInlineContext('faction_list_view'));
  await expect(panel).toContainText('Factions');
  await expect(page.locator('#home_content')).toBeVisible();
});

test('no lock of one player holds back the next on the same page', async ({ page, sandbox }) => {
  const { world } = sandbox;
  veteranOf({ world }).level = 1;
  const next = Object.assign(world.add('Mara'), { character: '1', level: 40 });
  world.accounts.register('mara@morvaine.test', 'welder', next);
  await startAtHome(page);
  await page.locator('#nav_shop_disabled').click();
  await expect(page.locator('#gated-tool-tip-shop')).toBeVisible();

  sandbox.fault('load_home_new', { invalid: true });
  await page.locator('#nav_home').click();
  await signIn(page, 'mara@morvaine.test', 'welder');
  await expect(page.locator('#header_lvl_val')).toHaveText('40');
  await expect(page.locator('#nav_shop')).toBeVisible();
  await expect(page.locator('.gate.lock')).toHaveCount(0);
});
