import type { Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { experienceFor } from '../sandbox/world/player';
import { expect, test } from './game';
import { say, startAt, startAtHome, startIsOver, veteranOf } from './roads';

/** The next answer tells of a new level, then of an achievement. */
function rise(sandbox: Sandbox): void {
  const player = veteranOf(sandbox);
  // Nobody makes the experienced spend their points at once.
  player.level = 60;
  player.learn(100_000);
  player.celebrate({ a_id: 7, cat: 'fight', msg: 'Ten fights won', src: '' });
}

/** It comes with the answer to a tap, and not to what the app asks for by itself after a start. */
async function riseWithATap(page: Page, sandbox: Sandbox): Promise<void> {
  await startIsOver(page, sandbox);
  rise(sandbox);
}

async function hearOfIt(page: Page): Promise<void> {
  const goOn = page.getByRole('button', { name: 'Continue' });
  await expect(page.locator('.celebrated-level')).toBeVisible();
  await goOn.click();
  await expect(page.getByText('Ten fights won')).toBeVisible();
  await goOn.click();
  await expect(page.locator('#inline_card_container')).toHaveCount(0);
}

for (const [from, tap, brings] of [
  ['fight_list_view', '.attack-user-action', '#fight_response_results:not(.invisible)'],
  ['quest_list_view', '.quest-action', '#quest_response_results_container:not(.invisible)'],
  ['quest_list_view', '#nav_home', '#home_content'],
  ['home_view', '#home_clan_wrapper', '#squad_tabs'],
  ['home_view', '#home_inventory_wrapper', '#shop_inventory'],
] as const) {
  test(`a new level that comes with ${brings} is told once that stands`, async ({ page, sandbox }) => {
    await startAt(page, from);
    const control = page.locator(tap).first();
    await control.waitFor();
    await riseWithATap(page, sandbox);
    await control.click();
    await hearOfIt(page);
    await expect(page.locator(brings)).toBeVisible();
  });
}

test("beginners are led to spend their points, and the header's arrow goes on without that", async ({
  page,
  sandbox,
}) => {
  await startAt(page, 'fight_list_view');
  await startIsOver(page, sandbox);
  const player = veteranOf(sandbox);
  player.learn(experienceFor(player.level));
  player.celebrate({ a_id: 7, cat: 'fight', msg: 'Ten fights won', src: '' });
  await page.locator('.attack-user-action').first().click();
  for (const news of ['.celebrated-level', '.celebration-words']) {
    await page.locator(news).waitFor();
    await expect(page.getByRole('button', { name: 'Continue' })).toBeHidden();
    await page.locator('#header_back').click();
  }
  await expect(page.locator('#inline_card_container')).toHaveCount(0);
  await expect(page.locator('#fight_response_results')).toBeVisible();
});

test('what an answer has opened comes first, and the news after it', async ({ page, sandbox }) => {
  await startAt(page, 'boss_list_view');
  await page.locator('.bb_start_boss').first().waitFor();
  await riseWithATap(page, sandbox);
  await page.locator('.bb_start_boss').first().click();
  await page.getByRole('button', { name: 'Select' }).click();
  await hearOfIt(page);
  await expect(page.locator('#boss_battle_details')).toBeVisible();
});

test('over a minigame it is told at once, but not over its rules', async ({ page, sandbox }) => {
  await startAt(page, 'mini_game_view');
  await riseWithATap(page, sandbox);
  await page.locator('.game-row', { hasText: 'Long Night' }).getByRole('button').click();
  await expect(page.locator('#profile_modal_wrapper')).toContainText('How it works');
  await page.locator('#profile_modal_wrapper .modal_close_button').click();
  await hearOfIt(page);
  await riseWithATap(page, sandbox);
  await page.locator('.calendar-door').first().click();
  await hearOfIt(page);
  await expect(page.locator('.calendar-door').first()).toBeDisabled();
});

test("a step in the faction's quest waits for the end of a result, and makes way for the next one", async ({
  page,
}) => {
  await startAt(page, 'quest_list_view');
  const strip = page.locator('.faction-quest-progress-header');
  const result = page.locator('#quest_response_results_container:not(.invisible)');
  await page.locator('.quest-action').first().click();
  await result.waitFor();
  await expect(strip).toBeHidden();
  await page.getByRole('button', { name: 'Go Back' }).click();
  await expect(strip).toBeVisible();
  await page.locator('.quest-action').first().click();
  await result.waitFor();
  // By itself it would stay for longer.
  await expect(strip).not.toHaveClass(/show/, { timeout: 500 });
});

test('nobody who writes is disturbed', async ({ page, sandbox }) => {
  await startAt(page, 'chat_view');
  await page.locator('#messageInput').fill('Is anybody');
  await riseWithATap(page, sandbox);
  const brought = page.waitForResponse(/refresh_user/);
  await page.evaluate(() => _framework!.getPersistentView('header').update());
  await (await brought).finished();
  await say(page, 'Is anybody there?');
  await expect(page.locator('#chat_modal_wrapper')).toContainText('Is anybody there?');
  await expect(page.locator('.celebrated-level')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await hearOfIt(page);
});

test('what happened before the start is told on the first screen', async ({ page, sandbox }) => {
  rise(sandbox);
  await startAtHome(page);
  await hearOfIt(page);
  await expect(page.locator('#home_content')).toBeVisible();
});
