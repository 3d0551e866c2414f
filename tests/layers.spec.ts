/*
 * Checks how cards, notices and screens lie over one another, and how Escape, taps, the wheel and
 * links move between them. Several tests render a view straight through the page's own game object
 * instead of playing up to it, then look at visibility, focus or what lies at a point. Where a
 * deed must or must not go through, the sandbox's player is read as well as the page.
 */
import { expect, test } from './game';
import { openPhone, startAt, startAtHome, toHome, veteranOf } from './roads';

test('what comes up last lies on top, and a new screen beneath takes all of it away', async ({ page }) => {
  await startAtHome(page);
  // The ids come in document order, so the comparison below fails on a wrong order as well as on a
  // missing layer.
  const open = () => page.locator('#layers > *').evaluateAll((layers) => layers.map(({ id }) => id));
  await page.evaluate(() => {
    const game = _framework!;
    game.getPersistentView('card').render('modal', 'Full');
    game.getPersistentView('inline_card').render('modal', 'Inline');
    game.getPersistentView('modal_view').render('Packs');
    game.getPersistentView('generic_response_view').successResponse('Done');
  });
  expect(await open()).toEqual(['card_container', 'inline_card_container', 'modal_container']);
  // The order of the elements doesn't prove what is seen, so one point is hit-tested and followed
  // up to the child of #layers that holds it.
  const top = await page.evaluate(() => document.elementFromPoint(160, 500)?.closest('#layers > *')?.id);
  expect(top).toBe('modal_container');
  await expect(page.locator('#generic_sent_message_container')).toBeInViewport();
  await page.evaluate(() => DrovekMobile.openScreen('land_view'));
  // Either wrapper counts as the new screen. The wait is needed because the layers are read just
  // once below, with no retry.
  await page.locator('#land_content_wrapper, #shop_content_wrapper').first().waitFor();
  expect(await open()).toEqual([]);
});

test('the back button asks before it leaves the game, and takes the question back', async ({
  page,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  const question = page.getByRole('dialog').filter({ hasText: 'Are you sure you want to exit the game?' });
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Cancel' }).last().click();
  await expect(question).toBeHidden();
  // After a Cancel the question has to come up anew, and the Escape after that must take it back
  // instead of leaving.
  await page.keyboard.press('Escape');
  await expect(question).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(question).toBeHidden();
});

test('a card that has to load comes after the request that is under way', async ({ page, sandbox }) => {
  await startAtHome(page);
  await page.locator('#nav_more').click();
  sandbox.fault('load_kayako_help', 'late', 1000);
  // With void there is nothing for evaluate to wait on, so the click on the settings falls while
  // the late request is still under way.
  await page.evaluate(() => void _framework!.ask('load_kayako_help', { suppress_load_fn: true }));
  await page.locator('#menu_settings').click();
  await expect(page.locator('#inline_card_container')).toContainText('Settings');
});

for (const phone of ['android', 'web'] as const) {
  test(`on ${phone}, a back press closes what lies on top, and only that`, async ({ page, sandbox }) => {
    if (phone === 'web') await page.goto('/');
    else await openPhone(page, sandbox.url, phone);
    await toHome(page);
    await page.locator('#nav_more').click();
    await page.locator('#menu_support').click();
    await page.locator('#support_modal_wrapper').waitFor();
    await page.evaluate(() => {
      const game = _framework!;
      game.getPersistentView('inline_card').render('modal', 'Inline');
      game.getPersistentView('card').render('new_inventory', { name: 'Crowbar', att: 1, def: 2 });
    });
    const layers = ['#card_container', '#inline_card_container', '#support_modal_wrapper'];
    for (const layer of layers) {
      // The layers are listed from the top down. For the inline card the slice leaves that card
      // and the support wrapper: both must still be there before Escape takes the upper one away.
      // After three rounds the menu that was opened first is what remains.
      for (const open of layers.slice(layers.indexOf(layer))) await expect(page.locator(open)).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(page.locator(layer)).toHaveCount(0);
    }
    await expect(page.locator('#menu_panel')).toBeVisible();
  });
}

test('the keyboard reaches nothing under a card, and all of it afterwards', async ({ page }) => {
  await startAtHome(page);
  await page.locator('#nav_more').click();
  await page.locator('#menu_settings').click();
  const home = page.locator('#nav_home');
  await expect(page.locator('#settings_first_name')).toBeVisible();
  // Focus set by script doesn't depend on the tab order, so this shows that the button can't take
  // the focus at all while the card is open, not merely that Tab passes it by.
  await home.focus();
  await expect(home).not.toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.locator('#inline_card_container')).toBeHidden();
  await home.focus();
  await expect(home).toBeFocused();
});

test('a double tap that closes a card opens nothing beneath it', async ({ page }) => {
  await startAtHome(page);
  const door = page.locator('#bb_home_quests');
  // Measured before the card is rendered, as the double click has to fall on the door's own place.
  const { x, y } = (await door.boundingBox())!;
  await page.evaluate(() => _framework!.getPersistentView('inline_card').render('modal', 'Inline'));
  const card = page.locator('#inline_card_container');
  // The way out lies over the door.
  await card.evaluate((element) => {
    // Closing controls carry this class, so with it the card itself becomes a way out, at the
    // door's coordinates too.
    element.classList.add('alert-close');
  });
  await page.mouse.dblclick(x + 8, y + 20, { delay: 20 });
  await expect(card).toBeHidden();
  // The door must still be there to be clicked, so the double tap can't have left home. The click
  // also proves that this very point opens the door; a dead one would make the test pass for
  // nothing.
  await door.click({ position: { x: 8, y: 20 } });
  await expect(page.locator('#home_content')).toBeHidden();
});

test('a tap that takes a notice away presses nothing beneath it, nor does its second half', async ({
  page,
  sandbox,
}) => {
  // Taken out as a number, this keeps the balance from before the taps, while later reads ask the
  // sandbox's player again.
  const { credits } = veteranOf(sandbox);
  await startAt(page, 'shop_crate_view');
  const notice = page.locator('#generic_sent_message_container');
  const crate = page.locator('.buy-crate').first();
  const { x, y } = (await crate.boundingBox())!;
  // The second round clicks twice, so that its second half falls where the notice has just been.
  for (const clickCount of [1, 2]) {
    // The function runs in the page and can't see the test's variables, so the button's y goes in
    // as an argument.
    await page.evaluate((top) => {
      _framework!.getPersistentView('generic_response_view').successResponse('Done');
      document.getElementById('generic_sent_message_container')!.style.top = `${top}px`;
    }, y);
    // Once it has come to rest, above the crate's button.
    await notice.click({ position: { x: 40, y: 20 }, clickCount, delay: 20 });
    await expect(notice).toHaveCount(0);
    // A purchase made by mistake needs time to reach the sandbox. Without the pause the balance
    // below could be read too early and look untouched.
    await page.waitForTimeout(500);
  }
  expect(veteranOf(sandbox).credits).toBe(credits);
  // The same button does sell when it is pressed directly, so the unchanged balance wasn't owed to
  // a button that does nothing.
  await page.mouse.click(x + 80, y + 10);
  await expect.poll(() => veteranOf(sandbox).credits).toBeLessThan(credits);
});

test('a mouse is heard that clicks right after it has turned its wheel', async ({ page }) => {
  await startAt(page, 'fight_list_view');
  const { x, y, height } = (await page.locator('.attack-user-action').nth(1).boundingBox())!;
  // Between two buttons.
  await page.mouse.click(x + 20, y + height + 8);
  // A busy browser doesn't scroll yet what it has just drawn.
  await expect(async () => {
    // A turn of the wheel that moves nothing leaves scrollTop at 0, runs out of time after a
    // second and is tried again.
    await page.mouse.wheel(0, 40);
    const isScrolled = () => document.getElementById('page_wrapper')!.scrollTop === 40;
    await page.waitForFunction(isScrolled, undefined, { timeout: 1000 });
  }).toPass();
  // The pointer is where it was when its click hit nothing. With the content 40 pixels higher a
  // button has come under it, so the same click now has to start a fight.
  await page.mouse.click(x + 20, y + height + 8);
  await expect(page.locator('#battle_response_target_container')).toBeInViewport();
});

for (const by of ['taps', 'keys'] as const) {
  test(`a bounty that was placed from a profile is left by ${by}, layer by layer`, async ({ page }) => {
    await startAt(page, 'fight_list_view');
    // With keys the named control is ignored and Escape is pressed, so Escape has to close the
    // same layer that the control would.
    const leave = (control: string) =>
      by === 'taps' ? page.locator(control).click() : page.keyboard.press('Escape');
    await page.locator('.fighter-row .view-profile-action').first().click();
    await page.locator('#profile-bounty-action').click();
    await page.locator('.bb_place_hit').click();
    await page.locator('#item_purchase_response_results').waitFor();
    await leave('#bb_item_purchase_response_close');
    await expect(page.locator('#item_purchase_response_container')).toHaveCount(0);
    await expect(page.locator('#profile_modal_content')).toBeVisible();
    await leave('#profile_modal_content .closer');
    await expect(page.locator('#profile_modal_content')).toHaveCount(0);
    await expect(page.locator('.fighter-row').first()).toBeVisible();
  });
}

test('a board leads into a fight, and one press leads back to it from a faction', async ({
  page,
  sandbox,
}) => {
  const { stamina } = veteranOf(sandbox);
  await startAt(page, 'leaderboard_view');
  await page.locator('#toggle_faction').click();
  await page.locator('#leaderboard_rows .user-profile-link').first().click();
  await page.locator('#faction_content').waitFor();
  await page.locator('#header_back').click();
  await page.locator('#toggle_world').click();
  await page.locator('#leaderboard_rows .user-profile-link').nth(3).click();
  // The stamina is an object that is read through its value, so the number from before the attack
  // needs a copy of its own.
  const before = stamina.value;
  await page.locator('#profile-attack-action').click();
  await expect(page.locator('#battle_response_target_container')).toBeInViewport();
  expect(stamina.value).toBeLessThan(before);
  await page.locator('#bb_fight_back_to_list').click();
  await expect(page.locator('.fighter-row').first()).toBeVisible();
});

test('after a lost answer, "Reload" shows the true balance on the card that was open', async ({
  page,
  sandbox,
}) => {
  const player = veteranOf(sandbox);
  await startAtHome(page);
  await page.evaluate(() => _framework!.getPersistentView('inline_card').render('bank'));
  await page.locator('#deposit_amount').fill('5000');
  sandbox.fault('do_deposit', 'lost');
  await page.locator('.deposit-action').click();
  await page.locator('#connection_card_close').click();
  // The expected sum is read from the sandbox after the deposit, so the card must agree with what
  // is really held there. A bank of 12500 would have to show as $12,500.
  await expect(page.locator('#bank_balance')).toHaveText(`$${player.bank.toLocaleString('en')}`);
});

test('who may not enter the shop yet stays where a link found them, and hears why', async ({
  page,
  sandbox,
}) => {
  veteranOf(sandbox).level = 1;
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  await page.evaluate(() => phoneDesk.openLink('morvaineapp://offers/store/piggy/'));
  await expect(page.locator('#gated_info_panel_contents')).toContainText('Shop');
  await expect(page.locator('#home_content')).toBeVisible();
});

test('what greets a player at home comes one after the other', async ({ page, sandbox }) => {
  // Both greetings come with the answer that home loads, so this has to be set before the start.
  sandbox.fault('load_home_new', {
    faction_quest_reward: { rewards: [], event_info: {} },
    offline_achievements: { cash_earned: '0', offline_attacks: '0', offline_wins: 3, experience_earned: 40 },
  });
  await startAtHome(page);
  const card = page.locator('#inline_card_container');
  await expect(card).toContainText('Welcome back', { ignoreCase: true });
  // The zeros for cash and attacks must leave no words behind: 3 wins and 40 experience make up
  // the whole line.
  await expect(card.locator('#while-offline-div')).toHaveText(/^\s*won 3 times and earned \+40 XP\s*$/);
  await card.locator('.alert-close').last().click();
  await expect(card).toContainText('Faction', { ignoreCase: true });
});

test('the way out of a long card stays in sight', async ({ page }) => {
  await startAtHome(page);
  await page.locator('#daily_reward_icon').click();
  await page.locator('#goals_achievements').click();
  const card = page.getByRole('dialog', { name: 'Achievements' });
  await card.getByText('Level 75').scrollIntoViewIfNeeded();
  // Shows that the card has really scrolled; the closer would be in sight anyway on one that
  // hadn't. A ratio of 1 wants all of it in view.
  await expect(card.getByText('10 fights won')).not.toBeInViewport();
  await expect(card.locator('.card-head > .closer')).toBeInViewport({ ratio: 1 });
});
