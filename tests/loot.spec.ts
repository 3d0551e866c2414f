/*
 * Plays the loot cases and the daily missions while the sandbox is changed behind the page:
 * credits and cases are set directly, and single answers are altered. Such a change has to come
 * before the step that asks for the answer. Time moves in two ways, with letPass for the page and
 * skip for the sandbox's world.
 */
import { expect, test } from './game';
import { letPass, startAt, startAtHome, veteranOf } from './roads';

const DAY = 86_400;

test('a case is opened once, upgraded for credits, and remembered', async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  await startAtHome(page);
  await page.locator('.bb_daily_reward_icon').click();
  await page.locator('#goals_loot_chest').click();
  const relief = page.locator('.loot-case', { hasText: 'Relief Loot Case' });

  // Both halves of a double click must open one case together. If each counted, another case would
  // be gone and the sandbox's count of 1 below would not hold.
  await relief.getByRole('button', { name: 'Open' }).dblclick();
  await page.locator('.reward-card').first().click();
  await expect(page.locator('.reward-card.flipped')).toHaveCount(1);
  await page.getByRole('button', { name: 'Reveal All' }).click();
  await expect(page.locator('#loot_chest_rewards')).toContainText('Energy');
  await page.getByRole('button', { name: 'Ok, got it!' }).last().click();
  await expect(page.locator('#loot_view_header_count')).toHaveText('2');
  expect(player.cases.get('relief')).toBe(1);

  // The upgrade costs 8, so ten credits are enough for it.
  player.credits = 10;
  await relief.getByRole('button', { name: 'Upgrade' }).click();
  await expect(page.locator('#open_loot_chest')).toContainText('from Lvl.1 to Lvl.2 for 8 RC');
  await page.getByRole('button', { name: 'Ok, got it!' }).last().click();
  await expect(relief.getByRole('button', { name: 'Upgrade' })).toBeDisabled();
  await page.locator('.loot-case', { hasText: 'Siege' }).getByRole('button', { name: 'Upgrade' }).click();
  await expect(page.locator('#attribute_response_panel_contents')).toContainText('13 more');
  await page.getByRole('button', { name: 'Continue' }).click();

  // Somebody else on the same account was quicker.
  player.cases.clear();
  // The page hasn't heard that the cases are gone, so its button can still be pressed and the
  // refusal has to come with the answer.
  await relief.getByRole('button', { name: 'Open' }).click();
  await expect(page.locator('#attribute_response_panel_contents')).toContainText('open already');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.locator('.lc-history-content-title').click();
  await expect(page.locator('#open_loot_chest')).toContainText('LOOT CONTENTS');
});

test('the page follows a new day, and nobody who writes above it is disturbed', async ({ page, sandbox }) => {
  await startAtHome(page);
  sandbox.fault('view_daily_quest_list', { time_to_next_day: 600 });
  await page.evaluate(() => DrovekMobile.openScreen('shop_daily_quests_view'));
  await page.locator('#loot_header_daily_timer').waitFor();
  // The timer was waited for above, so the first answer has been used by now and this one is left
  // for the reload after 600 seconds.
  sandbox.fault('view_daily_quest_list', { daily_quests: [], time_to_next_day: -5 });
  await page.evaluate(() => DrovekMobile.openScreen('chat_view'));
  // The words are typed before the day ends, so a redraw that reached the chat would wipe them.
  await page.locator('#messageInput').fill('Is anybody');
  await letPass(page, 600);
  await expect(page.locator('.mission')).toHaveCount(0);
  await expect(page.locator('#messageInput')).toHaveValue('Is anybody');
  // A clock that has run out already asks for nothing.
  await expect(page.locator('#loot_header_daily_timer')).toHaveCount(0);
});

test('missions count what players do, can be swapped once a day, and bring cases', async ({
  page,
  sandbox,
}) => {
  const player = veteranOf(sandbox);
  // At 14 the mission needs just one job further down to be complete.
  player.missions.active[0]!.done = 14;
  sandbox.fault('view_daily_quest_list', { time_to_next_day: 7200 });
  await startAt(page, 'shop_daily_quests_view');
  await expect(page.locator('#daily_quest_list')).toContainText('A new Relief Mission refreshes in');
  await page.getByRole('button', { name: 'Re-Roll' }).last().click();
  // Fields that are undefined tell the page nothing, so it has to go on with the counts and the
  // time it already knows.
  const untold = { quest_maximum: undefined, chest_count: undefined, time_to_next_day: undefined };
  sandbox.fault('reroll_daily_quest', untold);
  await letPass(page, 3600);
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.locator('.mission')).toContainText(['Clear the Streets', 'Lend a Hand']);
  await expect(page.locator('.mission-to-come')).toHaveCount(1);
  await expect(page.locator('#loot_view_header_count')).toHaveText('3');
  // The page was told 7200 seconds and 3600 have passed, which leaves 1:00:00, or a little less by
  // the time it is read. Starting over from 7200 would fail here.
  await expect(page.locator('#loot_header_daily_timer')).toHaveText(/^(1:00:00|5\d:\d\d)$/);
  await expect(page.getByRole('button', { name: 'Re-Roll' })).toHaveCount(0);

  await page.getByRole('button', { name: 'Do Mission' }).first().click();
  await page.locator('.quest-action').first().click();
  await page.locator('.dq-complete-view-loot-button').click();
  await expect(page.locator('#loot_view_header_count')).toHaveText('4');

  // The next look at the missions falls on a new day, when the swapped one has its successor and
  // both can be swapped again.
  sandbox.world.skip(DAY);
  await page.locator('.show-daily-goals').click();
  await expect(page.locator('.mission')).toHaveCount(2);
  await expect(page.getByRole('button', { name: 'Re-Roll' })).toHaveCount(2);
});
