import type { Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { expect, test } from './game';
import { enroll, openBeside, start, startAt, startAtHome, veteranOf } from './roads';

/** Somebody of the veteran's faction, who can be fought and asked for help. */
function addFriend(sandbox: Sandbox) {
  const veteran = veteranOf(sandbox);
  const friend = sandbox.world.add('Wren Addison');
  const account = enroll(sandbox, friend, { level: veteran.level });
  veteran.faction!.welcome(friend);
  return { veteran, friend, account };
}

const row = (page: Page, words: string) => page.locator('.news-entry', { hasText: words });

test('who is attacked or asked for help finds it in the news, and helps with one tap', async ({
  browser,
  page,
  sandbox,
}) => {
  const { veteran, friend, account } = addFriend(sandbox);
  await startAtHome(page);
  await page.locator('#home_battles_wrapper').click();
  await page
    .locator('.fighter-row', { hasText: friend.name })
    .getByRole('button', { name: 'Attack' })
    .click();
  await page.locator('#bb_fight_back_to_list').click();
  await page.locator('#nav_home').click();
  await page.locator('#bb_home_quests').click();
  await page.locator('.quest-action').first().click();
  await page.locator('#bb_ask_for_quest_help').click();
  await expect(page.locator('#quest_help_response_results')).toContainText('asked for help');

  const other = await openBeside(browser, sandbox, account);
  await other.locator('#nav_news').click();
  await row(other, 'needs a hand').getByRole('button', { name: 'Help' }).click();
  await expect(other.locator('#news_panel_success')).toContainText(`You have helped ${veteran.name}`);
  await expect(row(other, 'needs a hand')).toHaveClass(/feed-used/);
  await other.locator('#news_activity_tab').click();
  await row(other, veteran.name).click();
  await other.getByRole('button', { name: 'Attack Player' }).click();
  await expect(other.locator('#battle_response_target_container')).toContainText(veteran.name);
  await other.locator('#bb_fight_back_to_list').click();
  await expect(other.locator('#social_feed')).toBeVisible();
  await other.close();

  await start(page);
  await page.locator('#nav_news').click();
  await page.locator('#news_activity_tab').click();
  await expect(row(page, `${friend.name} helped you`)).toBeVisible();
  // A name in the words leads to its profile alone.
  await row(page, `${friend.name} helped you`).getByRole('link', { name: friend.name }).click();
  await expect(page.locator('#profile_modal_content')).toContainText(friend.name);
  await expect(page.locator('#news_panel_contents')).toHaveCount(0);
});

test('quick taps down the feed all count, and a refusal stays with its entry', async ({ page, sandbox }) => {
  await startAt(page, 'news_view');
  const buttons = page.locator('.feed-act', { hasText: 'Help' });
  await buttons.nth(1).waitFor();
  sandbox.fault('do_quest_help', { response: { txn: false, msg: 'Somebody was quicker.' } });
  await page.evaluate(() => {
    for (const button of document.querySelectorAll<HTMLElement>('.feed-act')) {
      if (button.textContent === 'Help') button.click();
    }
  });
  await expect(buttons).toHaveCount(0);
  expect(sandbox.requests.filter(({ path }) => path.startsWith('do_quest_help'))).toHaveLength(2);
  await expect(page.locator('.feed-used .lost')).toHaveText('Somebody was quicker.');

  // An entry may tell of one player, and lead to another.
  const [ada, bricks] = sandbox.world.players;
  const met = { type: 'view-profile', id: `view_${ada!.id}`, u_id: bricks!.id, msg: 'has met Ada', act: {} };
  sandbox.fault('load_social_new', { social: [met] });
  await page.locator('#news_social_tab').click();
  await row(page, 'has met Ada').click();
  await page.getByRole('button', { name: 'View Profile' }).click();
  await expect(page.locator('#profile_modal_content')).toContainText(ada!.name);
});

test('the history is cleared entry by entry, then as a whole', async ({ page }) => {
  await startAt(page, 'game_activity_view');
  const entries = page.locator('.activity-row');
  await entries.first().waitFor();
  const count = await entries.count();
  await entries.first().click();
  await page.getByRole('button', { name: 'Remove From News' }).click();
  await expect(entries).toHaveCount(count - 1);
  await page.locator('.clear-all-news').click();
  await page.getByRole('button', { name: 'Clear All Game History' }).click();
  await expect(page.locator('#game_activity_list .empty')).toBeVisible();
  await page.locator('#news_social_tab').click();
  await page.locator('#news_activity_tab').click();
  await expect(page.locator('#game_activity_list .empty')).toBeVisible();
});
