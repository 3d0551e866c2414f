/*
 * Buys lottery tickets, lets the draw come and has them validated, and checks both the page and
 * the player in the sandbox. Each test starts from the same player with a set level and balance,
 * then changes credits or tickets directly to get the case it needs. A draw is reached by moving
 * the world a day on, after which a winning ticket is put into the player's hands.
 */
import type { Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { luckyTicket } from '../sandbox/world/lottery';
import { expect, test } from './game';
import { openPhone, startAt, startAtHome, toHome, veteranOf } from './roads';

/**
 * The sandbox's own player is changed and handed back, not a copy, so setting credits on it later
 * decides how the next purchase ends.
 */
const player = (sandbox: Sandbox) => Object.assign(veteranOf(sandbox), { level: 29, credits: 30 });

async function choose(page: Page, ...numbers: number[]) {
  for (const number of numbers) await page.locator(`[data-number="${number}"]`).click();
}

test('the free ticket, own numbers and quick picks wait for the draw, which pays out once', async ({
  page,
  sandbox,
}) => {
  const me = player(sandbox);
  me.lottery.tickets.length = 0;
  await startAtHome(page);
  await page.locator('#daily_reward_icon').click();
  await page.locator('#goals_daily_lottery').click();
  await expect(page.locator('.lottery-free')).toContainText('1 Free Daily Lottery Ticket!');
  await expect(page.locator('#daily_goals_badge')).toHaveText('2');
  await page.getByRole('button', { name: 'Ok, got it' }).click();

  await page.locator('#quick_pick_select').selectOption('3');
  await page.locator('#quick-pick-button').dblclick();
  await expect(page.locator('.lottery-tickets > li')).toHaveCount(3);
  // Three tickets at 2 credits take 30 down to 24. A double click that bought twice would leave
  // 18.
  await expect(page.locator('#fp_value')).toHaveText('24');
  await page.getByRole('button', { name: 'Ok, got it' }).click();

  await page.locator('#select-picks-button').click();
  await choose(page, 7, 2, 15, 11);
  // Four numbers don't make a ticket; the fifth completes it.
  await expect(page.locator('#buy-tickets-button-link')).toBeDisabled();
  await choose(page, 18);
  await page.locator('#new-button-span').click();
  await choose(page, 1, 2, 3, 4, 5);
  await page.locator('#buy-tickets-button-link').click();
  // Each number has two digits and keeps the order in which it was chosen: 7, 2, 15, 11, 18 reads
  // 0702151118.
  await expect(page.locator('.lottery-tickets > li')).toHaveText([/^0702151118$/, /^0102030405$/]);
  // One free ticket, three quick picks and two with own numbers.
  expect(me.lottery.tickets).toHaveLength(6);

  sandbox.world.skip(86_400);
  // This replaces the six bought tickets, so the one winner is all that waits for validation.
  me.lottery.tickets = [luckyTicket(sandbox.world, 4)];
  await page.getByRole('button', { name: 'Ok, got it' }).click();
  await page.locator('#my-tickets-button').click();
  await page.getByRole('tab', { name: 'Unvalidated' }).click();
  await page.locator('.validate_ticket').click();
  await expect(page.locator('#lottery_rewards')).toContainText('50');
  // Five paid tickets took 30 down to 20, and the prize of 50 makes it 70. A second payout would
  // show 120.
  await expect(page.locator('#fp_value')).toHaveText('70');
});

test('a refused purchase keeps the chosen numbers, and offers credits only to who lacks them', async ({
  page,
  sandbox,
}) => {
  const me = player(sandbox);
  await openPhone(page, sandbox.url, 'android');
  await page.evaluate(() => phoneDesk.answer('push_permission', 'cancel'));
  await toHome(page);
  await page.evaluate(() => DrovekMobile.openScreen('lottery_view'));
  await page.locator('#select-picks-button').click();
  await choose(page, 1, 2, 3, 4, 5);
  const buy = page.locator('#buy-tickets-button-link');

  sandbox.fault('buy_manual_pick', { txn_result: false, status: 'purchased_exceed_limit' });
  await buy.click();
  await expect(page.getByText('Daily Purchase Limit Exceeded')).toBeVisible();
  // More credits wouldn't lift a daily limit, so no packs may be offered here.
  await expect(page.locator('#credit_packs')).toHaveCount(0);

  // One credit is short of the price of 2, so now the offer has to come. With exactly 2 further
  // down, the purchase goes through.
  me.credits = 1;
  await buy.click();
  await expect(page.locator('#modal_container')).toContainText('Not Enough');
  await page.locator('#modal_container .alert-close').click();
  me.credits = 2;
  await buy.click();
  // The numbers were chosen once, before both refusals, so they must have been kept all along.
  await expect(page.locator('.lottery-tickets')).toHaveText('0102030405');
});

test('the lottery tells who it is closed for, and calls no refused ticket a loser', async ({
  page,
  sandbox,
}) => {
  const me = player(sandbox);
  sandbox.fault('load_lottery_data', { lottery_closed: true, lottery_error_msg: 'Back at noon.' });
  await startAt(page, 'lottery_view');
  await expect(page.getByText('Back at noon.')).toBeVisible();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.locator('#next-draw-timer')).toHaveText(/^8:\d\d:\d\d$/);

  sandbox.world.skip(86_400);
  me.lottery.tickets = [luckyTicket(sandbox.world, 4)];
  await page.locator('#my-tickets-button').click();
  await page.getByRole('tab', { name: 'Unvalidated' }).click();
  // The ticket is a lucky one whose check is refused, so nothing may be said about its luck.
  sandbox.fault('validate_tickets', { invalid_lottery_version: true, lottery_error_msg: 'Update first.' });
  await page.locator('.validate_ticket').first().click();
  await expect(page.getByText('Update first.')).toBeVisible();
  // The card still bears the title of the ticket list, so no result has taken its place.
  await expect(page.locator('#profile_modal_wrapper .card-title')).toHaveText('My Tickets', {
    ignoreCase: true,
  });
});
