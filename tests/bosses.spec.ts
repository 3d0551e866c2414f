import { expect, test } from './game';
import { enroll, openBeside, startAt, veteranOf } from './roads';

test('a boss that one player wakes and shares falls to a stranger, and both collect', async ({
  browser,
  page,
  sandbox,
}) => {
  // Nothing is found: that would bring a card.
  sandbox.world.random = () => 0.9;
  const { world } = sandbox;
  const player = veteranOf(sandbox);
  Object.assign(player, { attack: 120, experience: 0 });
  await startAt(page, 'boss_list_view');
  await page.getByRole('tab', { name: 'Coop Boss' }).click();
  await page.locator('.bb_start_boss').first().click();
  await page.getByRole('button', { name: 'Select' }).click();
  await page.locator('#bb_boss_attack').click();
  await expect(page.locator('#boss_response_results')).toContainText('You dealt');
  await page.locator('#bb_boss_share').click();
  await page.locator('#bb_share_job_chat').click();
  await expect(page.getByText('Boss Shared!')).toBeVisible();

  const helper = world.add('Wren Addison');
  helper.chat.room = 'job';
  const other = await openBeside(browser, sandbox, enroll(sandbox, helper, { attack: 9_000 }));
  await other.locator('#chat_footer_contents').click();
  await other.getByRole('link', { name: 'Brute of Gate Nine' }).click();
  await other.getByRole('button', { name: 'Select' }).click();
  await other.locator('#bb_boss_attack').click();
  await expect(other.locator('#boss_response_results')).toContainText('Only allies of Rook Calloway');

  // Now everybody may come. A switch that the server didn't hear of turns back.
  const open = page.getByRole('switch', { name: 'Public Sharing' });
  await page.locator('#bb_boss_share').click();
  await page.getByRole('button', { name: 'Share Settings' }).click();
  sandbox.fault('toggle_public', 'refused');
  await open.click();
  await page.locator('#connection_card_close').click();
  await expect(open).not.toBeChecked();
  await open.click();
  await expect(open).toBeChecked();
  await page.locator('.page-back').click();

  await other.locator('#boss_response_results').click();
  await other.locator('#bb_boss_attack').click();
  await expect(other.locator('#hp_boss_qty')).toHaveText(/^0 \//);
  // The server paid, but nobody heard of it: the battle tells.
  sandbox.fault('do_collect_boss_new', 'lost');
  await other.locator('#bb_boss_rewards').click();
  await other.locator('#connection_card_close').click();
  await expect(other.locator('#boss_response_results')).toContainText('was defeated');

  // Words stay where they were typed until the board has them.
  await other.locator('#bb_boss_activity').click();
  await other.getByLabel('Your message').fill('What a <b>beast</b>!');
  sandbox.fault('post_boss_msg_board', 'refused');
  await other.getByRole('button', { name: 'Send' }).click();
  await other.locator('#connection_card_close').click();
  await expect(other.getByLabel('Your message')).toHaveValue('What a <b>beast</b>!');
  await other.getByRole('button', { name: 'Send' }).click();
  await expect(other.locator('#boss_feed_container')).toContainText('What a <b>beast</b>!');
  await other.close();
  await page.locator('#bb_boss_activity').click();
  await expect(page.locator('#boss_feed_container')).toContainText('What a <b>beast</b>!');
  await page.locator('.page-back').click();

  // The last blow was somebody else's. A refused collect keeps its button.
  const attack = (await page.locator('#bb_boss_attack').boundingBox())!;
  await page.locator('#bb_boss_attack').click();
  sandbox.fault('do_collect_boss_new', 'refused');
  await page.locator('#bb_boss_rewards').click();
  await page.locator('#connection_card_close').click();
  await page.locator('#bb_boss_rewards').click();
  await expect(page.locator('#boss_response_results')).toContainText('is no more');
  expect(world.bosses[0]!.collected).toEqual(new Set([helper, player]));

  // Who taps on shares nothing, and loses sight of nothing.
  const share = page.locator('#bb_share_rewards');
  const { x, width } = (await share.boundingBox())!;
  expect(x + width).toBeLessThan(attack.x);
  await share.click();
  await expect(page.getByText('Everybody has heard of it.')).toBeVisible();
  await expect(share).toBeDisabled();
  await expect(page.locator('#boss_response_results')).toContainText('is no more');
});

test('a battle that was lost goes on for credits, and costs nothing twice', async ({ page, sandbox }) => {
  // Nothing is found: that would bring a card.
  sandbox.world.random = () => 0.9;
  const player = veteranOf(sandbox);
  await startAt(page, 'boss_list_view');
  await page.getByRole('tab', { name: 'Coop Boss' }).click();
  await page.locator('.bb_start_boss').first().click();
  await page.getByRole('button', { name: 'Select' }).click();
  sandbox.world.skip(13 * 3600);
  await page.locator('#bb_boss_attack').click();
  await expect(page.locator('#boss_response_results')).toContainText('Time has expired!');
  const credits = player.credits;
  sandbox.fault('do_extend_boss', 'lost');
  await page.locator('#bb_extend_boss_battle').click();
  // It was paid for: the battle that is loaded again runs.
  await page.locator('#connection_card_close').click();
  await expect(page.locator('#boss_facts')).toContainText('11:59');
  expect(player.credits).toBe(credits - 4);
  await page.locator('#bb_boss_attack').click();
  await expect(page.locator('#boss_response_results')).toContainText('You dealt');
});

test('a finger that is on its way when an answer comes attacks all the same', async ({ page, sandbox }) => {
  // Nothing is found: that would bring a card.
  sandbox.world.random = () => 0.9;
  await startAt(page, 'boss_list_view');
  await page.getByRole('tab', { name: 'Coop Boss' }).click();
  await page.locator('.bb_start_boss').first().click();
  await page.getByRole('button', { name: 'Select' }).click();
  const health = page.locator('#hp_boss_qty');
  const full = await health.innerText();
  sandbox.fault('do_attack_boss_new', 'late', 500);
  await page.locator('#bb_boss_attack').click();
  await page.mouse.down();
  await expect(health).not.toHaveText(full);
  const left = await health.innerText();
  await page.mouse.up();
  await expect(health).not.toHaveText(left);
});

test('a boss lives, falls and pays, however little the answers tell of it', async ({ page, sandbox }) => {
  sandbox.world.random = () => 0.9;
  await startAt(page, 'boss_list_view');
  await page.getByRole('tab', { name: 'Coop Boss' }).click();
  sandbox.fault('do_start_boss_new', { boss: undefined });
  await page.locator('.bb_start_boss').first().click();
  await page.getByRole('button', { name: 'Select' }).click();

  const attack = page.locator('#bb_boss_attack');
  const result = page.locator('#boss_response_results');
  const deed = { txn: 1, dam: 5, inv_out: false };
  // Where the battle stands now may have a name that only newer games know.
  sandbox.fault('do_attack_boss_new', { boss: { action: 'wounded' }, response: { ...deed, cont: 0 } });
  await attack.click();
  await expect(result).toContainText('You dealt 5');
  await expect(attack).toBeVisible();
  sandbox.fault('do_attack_boss_new', { boss: undefined, response: deed });
  await attack.click();
  sandbox.fault('do_collect_boss_new', { boss: undefined, response: undefined });
  await page.locator('#bb_boss_rewards').click();
  await expect(result).toContainText('was defeated');
  await expect(page.locator('#bb_share_rewards')).toBeVisible();

  // How long a world boss rests may be told in words alone.
  await page.locator('#bb_boss_back_to_list').click();
  await page.getByRole('tab', { name: 'World Boss' }).click();
  sandbox.fault('do_start_boss_new', { boss: { action: 'timeout', next_ts: 'an hour', timer: { time: 9 } } });
  await page.locator('.bb_start_boss').click();
  await page.waitForTimeout(1500);
  await expect(page.locator('#boss_button_container')).toContainText('Can Attack again in: an hour');
});

test('a back step leads into the battle or the challenge that was left, not into the last one', async ({
  page,
}) => {
  const open = (screen: 'boss_list_view' | 'mini_game_view') =>
    page.evaluate((name) => DrovekMobile.openScreen(name), screen);
  await startAt(page, 'boss_list_view');
  await page.getByRole('tab', { name: 'Coop Boss' }).click();
  const head = page.locator('.boss-head');
  for (const boss of ['Brute of Gate Nine', 'The Ferryman']) {
    await open('boss_list_view');
    await page.locator('.boss-row', { hasText: boss }).locator('.bb_start_boss').click();
    await expect(head).toContainText(boss);
  }
  const table = page.locator('#minigame_overlay');
  for (const game of ['High Roller', 'Tin Row']) {
    await open('mini_game_view');
    await page.locator('.game-row', { hasText: game }).getByRole('button').click();
    await expect(table).toContainText(game);
    await page.locator('.modal_close_button').click();
  }
  const back = () => page.evaluate(() => DrovekMobile.revertContext());
  for (const [place, name] of [
    [table, 'High Roller'],
    [head, 'The Ferryman'],
    [head, 'Brute of Gate Nine'],
  ] as const) {
    await back();
    await back();
    await expect(place).toContainText(name);
  }
});
