/*
 * Takes away the answer to something that was done, or has the player give it up, and checks that
 * it is neither paid twice nor hidden afterwards. One table holds the ways to lose an answer, and
 * each of them is run against a bounty, a new name and lottery numbers. A second table holds what
 * may come between a purchase and its late answer. Faults and waits are set up before the deed, as
 * they would miss its request otherwise.
 */
import type { BrowserContext, Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { expect, test } from './game';
import { followFromOutside, startAt, startAtHome, veteranOf } from './roads';

interface Game {
  page: Page;
  sandbox: Sandbox;
  context: BrowserContext;
}

/**
 * An ending first arranges for the action's answer to go missing, then runs the deed that sends
 * the request, and then goes on as the player would.
 */
type Ending = (game: Game, action: string, deed: () => Promise<void>) => Promise<void>;

/** The ways on after something was done whose answer never came. */
const ends: Record<string, Ending> = {
  async '"Reload"'({ page, sandbox }, action, deed) {
    sandbox.fault(action, 'lost');
    await deed();
    await page.getByRole('button', { name: 'Reload' }).click();
  },
  async 'the line that comes back'({ page, context }, action, deed) {
    // Just the first request is caught. A repeat after the line is back goes through to the
    // sandbox, where it must not be paid again.
    await page.route(
      `**/${action}/**`,
      async (route) => {
        // The request does get to the sandbox, so the deed is done. The line goes down only after
        // that, and the abort keeps the answer from the page.
        await route.fetch();
        await context.setOffline(true);
        await route.abort('internetdisconnected');
      },
      { times: 1 },
    );
    await deed();
    await expect(page.getByRole('button', { name: 'Retry' })).toBeVisible();
    // Nobody presses Retry: the line's return alone has to clear the card away.
    await context.setOffline(false);
    await expect(page.locator('#card_container')).toHaveCount(0);
  },
  async 'an answer that says nothing'({ page, sandbox }, action, deed) {
    sandbox.fault(action, null);
    await deed();
    await expect(page.getByText('could not be read')).toBeVisible();
  },
  async 'an answer that brings the player’s record alone'({ page, sandbox }, action, deed) {
    sandbox.fault(action, 'bare');
    await deed();
    await expect(page.getByText('Nobody knows if that worked')).toBeVisible();
  },
  async 'an answer that was given up'({ page, sandbox }, action, deed) {
    sandbox.fault(action, 'late', 1000);
    await deed();
    await expect(page.locator('#loading_panel')).toBeVisible();
    // Escape falls while the panel is up, so the player stops waiting although the deed is on its
    // way.
    await page.keyboard.press('Escape');
  },
};

for (const [end, goOn] of Object.entries(ends)) {
  const lose: Ending = async (game, action, deed) => {
    // Whatever may have changed is asked for anew.
    const loaded = game.page.waitForResponse(/\/load_/);
    await goOn(game, action, deed);
    // The new data must have arrived whole, and the page gets a moment to draw it. Otherwise the
    // checks that follow could be met by what was on the page before.
    await (await loaded).finished();
    await game.page.waitForTimeout(400);
  };

  test(`a bounty is paid once: ${end}`, async ({ page, sandbox, context }) => {
    const player = veteranOf(sandbox);
    await startAt(page, 'fight_rival_list_view');
    await page.locator('.rival-bounty-action').first().click();
    await page.locator('.bb_place_hit').waitFor();
    await lose({ page, sandbox, context }, 'do_add_to_hitlist_target', () =>
      page.locator('.bb_place_hit').click(),
    );
    await expect(page.locator('.bb_place_hit')).toHaveCount(0);
    await expect(page.locator('.rival-bounty-action').first()).toBeVisible();
    // Counted in the sandbox's world, where a request that was carried out twice would leave two
    // bounties by the same payer.
    expect(sandbox.world.bounties.filter(({ payer }) => payer === player)).toHaveLength(1);
  });

  test(`a new name is paid once, and still there: ${end}`, async ({ page, sandbox, context }) => {
    await startAt(page, 'profile_view');
    await page.locator('#bb_profile_name').click();
    await page.locator('#name_change_val').fill('Ash Marrow');
    await lose({ page, sandbox, context }, 'change_name', () => page.locator('#bb_change_name').click());
    await expect(page.locator('#name_change_val')).toHaveCount(0);
    await expect(page.locator('#game_content')).toContainText('Ash Marrow');
    // The form was closed, so its field has to be filled from the name that was kept, not from
    // what was typed.
    await page.locator('#bb_profile_name').click();
    await expect(page.locator('#name_change_val')).toHaveValue('Ash Marrow');
  });

  test(`numbers for the lottery are paid once, and still there: ${end}`, async ({
    page,
    sandbox,
    context,
  }) => {
    veteranOf(sandbox).level = 29;
    await startAt(page, 'lottery_view');
    await page.locator('#select-picks-button').click();
    for (const number of [1, 2, 3, 4, 5]) await page.locator(`[data-number="${number}"]`).click();
    const buy = page.locator('#buy-tickets-button-link');
    await lose({ page, sandbox, context }, 'buy_manual_pick', () => buy.click());
    await expect(buy).toHaveCount(0);
    // The buy button is gone, so the picks were left. Opened again, they must still show the five
    // numbers.
    await page.locator('#select-picks-button').click();
    await expect(page.locator('.lottery-picked')).toHaveCount(5);
  });
}

test('a message that has arrived is seen to have, before it is sent again', async ({ page, sandbox }) => {
  const friend = sandbox.world.players.find((each) => each !== veteranOf(sandbox))!;
  await startAtHome(page);
  await page.evaluate((id) => DrovekMobile.openScreen('private_message', { data: { u_id: id } }), friend.id);
  const words = page.getByPlaceholder('Type message here.');
  await words.fill('Hold the gate');
  sandbox.fault('send_message', 'lost');
  await words.press('Enter');
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.locator('#message_view_content')).toContainText('Hold the gate');
  // Both hold at once: the conversation shows that the message arrived, and the field keeps its
  // words, so sending again is up to the player.
  await expect(words).toHaveValue('Hold the gate');
});

test('a list over the game stands where it was, and the same lies under the finger', async ({
  page,
  sandbox,
}) => {
  await startAtHome(page);
  await page.locator('#chat_footer_contents').click();
  await page.locator('#shop').click();
  await page.locator('.color-equip').scrollIntoViewIfNeeded();
  const place = () => page.locator('.chat-page').evaluate(({ scrollTop }) => scrollTop);
  const before = await place();
  // A list that jumps to its top when it is redrawn would pass if it had hardly been scrolled, so
  // the distance has to be a real one.
  expect(before).toBeGreaterThan(100);
  sandbox.fault('do_equip_chat_color', 'bare');
  const drawn = page.waitForResponse('**/do_load_mobile_chat/**');
  await page.locator('.color-equip').click();
  // Before the chat has been loaded anew, the old list would still stand in its place and prove
  // nothing.
  await (await drawn).finished();
  await expect.poll(place).toBe(before);
});

test('who was looked up over a result stays, though its list comes in its place', async ({
  page,
  sandbox,
}) => {
  await startAt(page, 'fight_list_view');
  await page.locator('.attack-user-action').first().click();
  await page.locator('#fight_response_content .view-profile-action').first().click();
  sandbox.fault('do_punch_target', 'lost');
  const punch = page.locator('#profile-punch-action');
  await punch.click();
  await page.getByRole('button', { name: 'Reload' }).click();
  // Attached is enough, as the list comes back beneath the open profile.
  await page.locator('.attack-user-action').first().waitFor({ state: 'attached' });
  await expect(punch).toBeEnabled();
  await page.locator('#alert_container .closer').click();
  // The list has taken the place of the fight's result, so a single step back leads home.
  await page.locator('#header_back').click();
  await expect(page.locator('#home_content')).toBeVisible();
});

/** What comes between a purchase that the player gave up and its answer. */
const meanwhile: Record<string, (game: Game, answered: Promise<unknown>) => Promise<void>> = {
  async 'the chat was opened'({ page }, answered) {
    await page.locator('#chat_footer_contents').click();
    // The chat stays open until the answer is there, so the purchase has to be noticed while
    // something lies over the page.
    await answered;
    await page.locator('#chat_close_button').click();
  },
  async 'the page that is asked for anew is given up, too'({ page, sandbox }) {
    sandbox.fault('load_land', 'late', 1000);
    await page.waitForRequest('**/load_land/**');
    await page.keyboard.press('Escape');
  },
  async 'the record that is asked for with the page is given up'({ page, sandbox }) {
    // Twenty times as late as the purchase, so the record is still awaited when Escape gives it
    // up.
    sandbox.fault('refresh_user', 'late', 20_000);
    await page.waitForRequest('**/refresh_user/**');
    await page.keyboard.press('Escape');
  },
  async 'a link leads to a profile over it'({ page, sandbox }, answered) {
    const other = sandbox.world.players.find((each) => each !== veteranOf(sandbox))!;
    await followFromOutside(page, `profile/user/${other.id}`);
    await answered;
    await page.locator('#alert_container .closer').click();
  },
};

for (const [what, happens] of Object.entries(meanwhile)) {
  test(`the page shows what was bought, though ${what}`, async ({ page, sandbox, context }) => {
    await startAt(page, 'land_view');
    const own = page.locator('.goods-own b').first();
    const before = Number(await own.textContent());
    sandbox.fault('do_land_buy_new', 'late', 1000);
    // Handed on without being awaited, because each case decides for itself whether to act before
    // or after the answer.
    const answered = page.waitForResponse('**/do_land_buy_new/**');
    await page.locator('.land-action').first().click();
    await page.keyboard.press('Escape');
    await happens({ page, sandbox, context }, answered);
    // Exactly one more: a count of 4 has to become 5, although the player stopped waiting for the
    // purchase.
    await expect(own).toHaveText(String(before + 1));
  });
}
