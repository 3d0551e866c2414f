import { befriend } from '../sandbox/world/squad';
import { expect, test } from './game';
import { startAt } from './roads';

test('a boss that one player wakes falls to two, and both collect', async ({ browser, page, sandbox }) => {
  // Nothing is found: that would bring a card.
  sandbox.world.random = () => 0.9;
  const { accounts, bosses } = sandbox.world;
  const player = accounts.find('player@morvaine.test')!;
  Object.assign(player, { attack: 120, experience: 0 });
  await startAt(page, 'boss_list_view');
  await page.getByRole('tab', { name: 'Coop Boss' }).click();
  await page.locator('.bb_start_boss').first().click();
  await page.getByRole('button', { name: 'Select' }).click();
  await page.locator('#bb_boss_attack').click();
  await expect(page.locator('#boss_response_results')).toContainText('You dealt');

  const helper = accounts.signIn('helper@morvaine.test', 'helper')!.player;
  const { seenFeatures } = player;
  Object.assign(helper, {
    stage: '',
    character: '1',
    level: 30,
    attack: 9_000,
    seenFeatures,
  });
  befriend(player, helper);
  const other = await browser.newPage({ baseURL: sandbox.url });
  await startAt(other, 'boss_list_view', { email: 'helper@morvaine.test', pass: 'helper' });
  await other.getByRole('tab', { name: 'Ally Boss' }).click();
  await other.locator('.bb_view_boss').click();
  await other.getByRole('button', { name: 'Select' }).click();
  await other.locator('#bb_boss_attack').click();
  await expect(other.locator('#hp_boss_qty')).toHaveText(/^0 \//);
  await other.locator('#bb_boss_rewards').click();
  await expect(other.locator('#boss_response_results')).toContainText('is no more');
  await other.close();

  // The last blow was somebody else's. A refused collect keeps its button.
  await page.locator('#bb_boss_attack').click();
  sandbox.fault('do_collect_boss_new', 'refused');
  await page.locator('#bb_boss_rewards').click();
  await page.locator('#connection_card_close').click();
  await page.locator('#bb_boss_rewards').click();
  await expect(page.locator('#boss_response_results')).toContainText('is no more');
  expect(bosses[0]!.collected).toEqual(new Set([helper, player]));
});
