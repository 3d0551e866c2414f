/*
 * Plays the tutorial through in a browser, from the choice of a character to free play, against a
 * sandbox whose accounts, answers and request log the tests can reach directly. The first test
 * walks the whole road in order. The shorter ones go straight to one spot, by writing a stage into
 * the sandbox's account or by setting a fault on one of its answers. A written stage is picked up
 * by the next page load, so a reload follows it, and a fault has to be set before the action whose
 * request is to meet it.
 */
import { expect, test } from './game';
import { newcomer, openPhone, signIn, start } from './roads';

// Playwright scrolls to what it taps. Players don't know that there is something to scroll to.
const IN_SIGHT = { ratio: 0.9 };

// One unbroken run: each step needs the state the step before it left on the account, so a step
// cannot be moved or dropped alone. The reloads in between check that the tutorial picks up at the
// stage it had reached.
test('a newcomer chooses who to be, is led through the first outbreaks and fights, and is free to play', async ({
  page,
  sandbox,
}) => {
  // The longest road of all.
  test.slow();
  await start(page, newcomer);
  // The next stage gets lost on its way to the player: the tutorial goes on where it was left.
  sandbox.fault('ftue_stage_update_trigger', 'not_json');
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await page.getByRole('button', { name: 'Reload' }).click();

  // A locator is looked up anew at each use, so this one constant stands for whichever card is up,
  // also after a reload. The texts expected before a tap make sure that the right card has come
  // and not the last one still.
  const host = page.locator('#host_char_contents > *');
  await expect(host).toContainText('Welcome, Survivor!');
  await host.click();
  await expect(host).toContainText('Outbreaks are a great way');
  await host.click();
  await page.getByRole('button', { name: 'Outbreaks' }).click();
  await expect(page.locator('.ftue-yellow-glow-highlight')).toContainText('Search the Relief Crates');
  await page.getByRole('button', { name: 'Go: Search the Relief Crates' }).click();
  // Whoever starts anew goes on with the next outbreak.
  await expect(page.locator('#quest_response_results_container:not(.invisible)')).toContainText('+$180');
  await page.reload();
  await page.getByRole('button', { name: 'Go: Search the Relief Crates' }).click();
  await page.getByRole('button', { name: 'Do Again' }).click();
  await expect(page.locator('.celebrated-level')).toHaveText('2');
  await page.getByRole('button', { name: 'Continue' }).click();

  // A fight won, one lost, and one that takes revenge. The result has one way on, whatever is tapped on it.
  await expect(host).toContainText('tired of scrounging');
  await host.click();
  // Follows the highlight from step to step. A tap through it fails if several elements are lit at
  // once, so it also checks that the player is shown one thing to do.
  const lit = page.locator('.ftue-yellow-glow-highlight');
  await expect(lit).toBeInViewport(IN_SIGHT);
  await page.getByRole('button', { name: 'Fight Squads' }).click();
  // Looked for inside the highlight, so an Attack button that is not lit does not count.
  const attack = page.locator('.ftue-yellow-glow-highlight').getByRole('button', { name: 'Attack' });
  const goOn = page.getByRole('button', { name: 'Continue' });
  await attack.click();
  await page.locator('#fight_response_results').click();
  await goOn.click();
  await expect(host).toContainText('Increase your Attack');
  await host.click();
  // A quick thumb spends what the step is about, and no more.
  await page.locator('#skill-att-min-ftue-action').dblclick();
  await attack.click();
  await expect(page.locator('#battle_response_user_container')).toContainText('lost');
  // A new start has no result to show any more.
  await page.reload();

  // The first vehicle is bought and armed, by way of a card that was closed and a start in between.
  await expect(host).toContainText("You'll need a Vehicle");
  await host.click();
  await page.locator('#bb_home_inventory').click();
  await expect(host).toContainText('to get you started');
  await host.click();
  await expect(lit).toBeInViewport(IN_SIGHT);
  await lit.click();
  await lit.getByText('Buy').click();
  await expect(lit.getByText('Arm Item')).toBeVisible();
  await expect(host).toContainText('Equip that Vehicle');
  await host.click();
  await page.locator('#item_info .alert-close').click();
  await page.reload();
  // The card comes again because the vehicle was bought but not yet armed when the page was loaded
  // anew.
  await host.click();
  await lit.getByText('Arm Item').click();
  await expect(lit.getByText('Vehicles')).toBeInViewport(IN_SIGHT);
  await lit.click();
  await lit.getByText('Arm').click();
  await expect(host).toContainText('get revenge');
  await host.click();
  await attack.click();
  await goOn.click();
  await expect(host).toContainText('Nicely done');
  await host.click();
  // The second tap is for the card that follows "Nicely done"; the skill button is reached only
  // after both.
  await host.click();
  await page.locator('#skill-hp-min-ftue-action').click();

  await expect(host).toContainText('fund yourself');
  // One request is from the double tap on attack, one from the health button just now; a second
  // tap that got through would make it 3. This check does not wait, so it stands after the card
  // that shows the last step is done. The log goes on over page reloads.
  expect(sandbox.requests.filter(({ path }) => path.startsWith('do_allocate_stats'))).toHaveLength(2);
  await host.click();
  await page.locator('#bb_home_land').click();
  await expect(host).toContainText('purchasing a Weapons Depot');
  await host.click();
  await lit.getByText('Buy').click();
  await expect(page.locator('.result-box')).toContainText('Weapons Depot');
  await goOn.click();

  // What comes late above it moves nothing that was scrolled into sight.
  await page.reload();
  // The banner has to be there first. Checked earlier, the highlight could pass as in sight before
  // anything above it had grown.
  await page.locator('#home_image_carousel_top .banner').first().waitFor();
  await expect(lit).toBeInViewport(IN_SIGHT);
  await page.locator('#bb_home_invite').click();
  await expect(host).toContainText('Hired Morvaines will have your back');
  await host.click();
  await lit.getByText('View All').click();
  await page.locator('.hire-squad.ftue-yellow-glow-highlight').click();
  await expect(page.locator('.result-box')).toContainText('fights for you now');
  // Whoever starts anew has no result left to close.
  await page.reload();
  await expect(host).toContainText('invite 2 fellow players');
  await host.click();
  // Several elements may be lit here, hence first(). It is looked up again for the second tap,
  // which goes to whatever is lit first by then.
  await lit.first().click();
  await lit.first().click();

  await expect(host).toContainText('earned yourself a little something');
  await host.click();
  await page.locator('#daily_reward_icon').click();
  await page.getByRole('button', { name: 'Daily Reward' }).click();
  // The reward cannot be closed unseen: collecting it is the way on.
  await expect(page.locator('#daily_rewards_container .alert-close')).toBeDisabled();
  await page.getByRole('button', { name: 'Collect now' }).click();
  await page.getByRole('button', { name: 'Turn the card over' }).click();
  await page.getByRole('button', { name: 'Ok, got it!' }).click();

  await expect(host).toContainText('As you get stronger');
  await host.click();
  await expect(host).toContainText('Remember to check back');
  // The keyboard has to work on the card as well as a tap does.
  await host.getByRole('button', { name: 'NEXT' }).press('Enter');
  await expect(host).toBeHidden();
  await page.getByRole('button', { name: 'Collect Rewards' }).click();

  await page.getByRole('button', { name: 'More', exact: true }).click();
  await expect(page.locator('#menu_panel')).toBeVisible();
  // Counts elements instead of asking for hidden ones, so an overlay left in the page unseen fails
  // too.
  await expect(page.locator('.ftue-black-overlay')).toHaveCount(0);
});

test('a link that comes during the tutorial opens at its end', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await signIn(page, 'newcomer@morvaine.test', 'first day');
  await page.getByRole('button', { name: 'Firebrand' }).waitFor();
  sandbox.world.accounts.find('newcomer@morvaine.test')!.stage = 'conclusion';
  await page.reload();
  const host = page.locator('#host_char_contents > *');
  await expect(host).toContainText('As you get stronger');
  // The link comes while two cards are still to be tapped, so it has to be kept until the last one
  // is gone.
  await page.evaluate(() => phoneDesk.openLink('morvaineapp://profile/user/2/'));
  await host.click();
  await expect(host).toContainText('Remember to check back');
  await host.click();
  // The request goes out some time after the tap, so the log is read again until it shows up. The
  // path must match as a whole: the link's profile/user/2/ becomes view_profile/2.
  await expect.poll(() => sandbox.requests.map(({ path }) => path)).toContain('view_profile/2');
});

test('a step that could not be read is brought anew', async ({ page, sandbox }) => {
  await start(page, newcomer);
  await page.getByRole('button', { name: 'Firebrand' }).waitFor();
  Object.assign(sandbox.world.accounts.find(newcomer.email)!, {
    character: '1',
    stage: 'skill_1',
    skillPoints: 5,
  });
  await page.reload();
  // Set after the reload, to meet the request that the tap on the card sends.
  sandbox.fault('check_skill_balance', null);
  const host = page.locator('#host_char_contents > *');
  const reload = page.getByRole('button', { name: 'Reload' });
  await host.click();
  await reload.click();
  // A line that is down only delays it.
  await host.waitFor();
  // The tap falls while the line is down. Nobody taps Reload afterwards, so the skill button
  // appears only if the step is tried again by itself.
  await page.context().setOffline(true);
  await host.click();
  await page.context().setOffline(false);
  await expect(page.locator('#skill-att-min-ftue-action')).toBeVisible();

  sandbox.world.accounts.find(newcomer.email)!.stage = 'fight_1';
  // Readable, but with no stage in it, which has to count as a failed step. It is set before the
  // reload because this stage asks for its update on loading, without a tap.
  sandbox.fault('ftue_stage_update_trigger', { user: {} });
  await page.reload();
  await reload.click();
  await expect(host).toContainText('Leveling Up');
});

test('no reward, no closed screen and no empty one leads a newcomer off their way', async ({
  page,
  sandbox,
}) => {
  // The reward's message is awaited only after both of the host's cards are tapped, and closing it
  // has to leave the tutorial's highlight in place.
  const check_incentivized_result = { txn: true, checked: true, msg: 'Thanks for coming!' };
  sandbox.fault('mobile_network_updates', { response: { check_incentivized_result } });
  await start(page, newcomer);
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  const host = page.locator('#host_char_contents > *');
  await host.click();
  await host.click();
  await page.getByText('Thanks for coming!').waitFor();
  await page.getByRole('button', { name: 'Close' }).click();
  const lit = page.locator('.ftue-yellow-glow-highlight');
  // Undefined values drop out of JSON, so the answer carries the message without quests or user.
  const closed = { quests: undefined, user: undefined, generic_error: true };
  sandbox.fault('load_quest', { ...closed, response: { msg: 'Closed for repairs' } });
  await lit.click();
  await page.getByText('Closed for repairs').waitFor();
  // Set before Close is tapped, since closing the message makes the page ask for the quests again.
  // That second answer fails as well, and Reload has to bring the lit outbreak back.
  sandbox.fault('load_quest', 'bare');
  await page.getByRole('button', { name: 'Close' }).click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(lit).toContainText('Search the Relief Crates');
});

test('what every newcomer gets comes, too, when the word of the end is lost', async ({ page, sandbox }) => {
  await start(page, newcomer);
  await page.getByRole('button', { name: 'Firebrand' }).waitFor();
  Object.assign(sandbox.world.accounts.find(newcomer.email)!, { character: '1', stage: 'conclusion' });
  await page.reload();
  const host = page.locator('#host_char_contents > *');
  await host.click();
  // Set between the two cards, so that it is the last card's update that gets lost. The rewards
  // still have to be offered after the reload.
  sandbox.fault('ftue_stage_update_trigger', 'lost');
  await host.getByText('Remember to check back').click();
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.getByRole('button', { name: 'Collect Rewards' })).toBeVisible();
});

test('where the tutorial ends before any page stands, home does', async ({ page, sandbox }) => {
  await start(page, newcomer);
  sandbox.fault('do_char_select', { user: { char_sel: false, ftue_key: '' } });
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.locator('#home_content')).toBeVisible();

  // A stage the game does not know has to be treated like a finished tutorial: in both cases
  // Outbreaks opens as in free play, with no card to tap first.
  for (const stage of ['a_stage_of_tomorrow', 'ftue_complete']) {
    Object.assign(sandbox.world.accounts.find(newcomer.email)!, { character: '1', stage });
    await page.reload();
    await page.getByRole('button', { name: 'Outbreaks' }).click();
    await expect(page.locator('#quest_collection')).toBeVisible();
  }
});

test('a choice whose answer names no next step leads on all the same', async ({ page, sandbox }) => {
  await start(page, newcomer);
  // The answer lacks the user altogether. That must not be taken for the end of the tutorial:
  // where the answer in the test before leads home, this one leads to the welcome card.
  sandbox.fault('do_char_select', { user: undefined });
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.locator('#host_char_contents')).toContainText('Welcome, Survivor!');
});
