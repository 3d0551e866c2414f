import { expect, test } from './game';
import { startAtHome, veteranOf } from './roads';

const DAY = 86_400;

test('who was missed chooses one package, also when the first answer is lost', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  player.homeAt = sandbox.world.now() - 9 * DAY;
  await startAtHome(page);
  const choices = page.locator('.bb_collect_reward');
  sandbox.fault('collect_reward', 'refused');
  await choices.last().click();
  await page
    .getByRole('button', { name: 'Reload' })
    .or(page.getByRole('button', { name: 'Retry' }))
    .first()
    .click();
  await choices.last().dblclick();
  await expect(page.getByText('Package successfully opened!')).toBeVisible();
  expect(player.cases.get('relief')).toBe(4);
  await page.getByRole('button', { name: 'Ok, got it!' }).click();
  await expect(page.locator('#home_content')).toBeVisible();
});

test('rewards of faction quests stay until the server has handed them over', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  player.questsToCollect.push(player.faction!.quest!);
  await startAtHome(page);
  const collect = page.locator('.collect-faction-quest-rewards');
  sandbox.fault('faction_quest_collect', { txn: 'false', msg: 'The depot is closed.' });
  await collect.click();
  await expect(page.locator('#attribute_response_panel_contents')).toContainText('The depot is closed.');
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(collect).toBeVisible();
});
