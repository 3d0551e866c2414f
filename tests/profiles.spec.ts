import { expect, test } from './game';
import { startAtHome, veteranOf } from './roads';

test('whoever is dropped from the squad has left it on both sides', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  const ally = player.allies[0]!;
  ally.allies = [player];
  await startAtHome(page);
  await page.locator('.header-picture').click();
  await page.locator('.bb_toggle_contract_status').first().click();
  await page.locator('#bb_view_profile').click();
  await page.locator('#profile-drop-action').click();
  sandbox.fault('drop_ally', { txn: false, msg: 'Not now.' });
  await page.locator('#bb_drop_ally').click();
  await expect(page.getByRole('status')).toHaveText('Not now.');
  // Also down there.
  await expect(page.locator('#profile_modal_content > .closer')).toBeInViewport();

  await page.locator('#profile-drop-action').click();
  player.allies = [ally];
  ally.allies = [player];
  await page.locator('#bb_drop_ally').click();
  await expect(page.locator('#alert_container')).toBeHidden();
  expect([player.allies.includes(ally), ally.allies.includes(player)]).toEqual([false, false]);
  await expect(page.locator('#squad_content')).toBeVisible();
  await page.locator('#header_back').click();
  await expect(page.locator('#bb_profile_menu')).toBeVisible();
});

test('a name is taken once the server likes it, and the header follows', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  await startAtHome(page);
  await page.locator('.header-picture').click();
  await page.locator('#bb_profile_name').click();
  const name = page.locator('#name_change_val');
  await name.fill('Support Team');
  await page.locator('#bb_change_name').click();
  await expect(page.getByRole('status')).toHaveText('That is not an acceptable name');
  await name.fill('Rook the Second');
  sandbox.fault('change_name', { msg: undefined });
  await page.locator('#bb_change_name').click();
  await expect(page.locator('#bb_inline_card_modal')).toHaveText('Success!');
  await expect(page.locator('#profile_header')).toContainText('Rook the Second');
  expect([player.name, player.credits]).toEqual(['Rook the Second', 174]);
});

test('skill points that were chosen are kept, wherever the player goes on', async ({ page, sandbox }) => {
  const rook = veteranOf(sandbox);
  rook.skillPoints = 9;
  await startAtHome(page);
  const choose = async () => {
    await page.evaluate(() => void _framework!.getPersistentView('inline_card').render('skills'));
    await page.locator('[data-attribute=att][data-points="1"]').click();
  };
  await choose();
  await page.locator('#bb_header_energy').click();
  await expect.poll(() => rook.skillPoints).toBe(8);
  await page.getByRole('button', { name: 'Cancel' }).click();
  await choose();
  await page.locator('#daily_reward_icon').click();
  await expect.poll(() => rook.skillPoints).toBe(7);
});

test('skill points that the server refuses go back to what is true', async ({ page, sandbox }) => {
  const rook = veteranOf(sandbox);
  rook.skillPoints = 5;
  await startAtHome(page);
  await page.evaluate(() => void _framework!.getPersistentView('inline_card').render('skills'));
  const energy = page.locator('#en_val');
  const before = await energy.innerText();
  rook.skillPoints = 4;
  await page.locator('[data-attribute=en][data-points="5"]').click();
  await expect(page.getByRole('status')).toHaveText("You don't have that many skill points.");
  await expect(energy).toHaveText(before);
  await expect(page.locator('#alert_user_skill_points')).toHaveText('4');
});
