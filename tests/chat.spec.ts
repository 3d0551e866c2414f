import type { Browser, Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { expect, test } from './game';
import { signIn } from './roads';

/** Someone of the cast, with the chat open, in a browser of their own. */
async function join(browser: Browser, sandbox: Sandbox, index: number): Promise<Page> {
  const player = sandbox.world.players[index]!;
  player.level = 20;
  const email = `${player.id}@example.test`;
  sandbox.world.accounts.register(email, 'secret', player);
  const page = await browser.newPage({ baseURL: sandbox.url, viewport: { width: 320, height: 568 } });
  await page.goto('/');
  await signIn(page, email, 'secret');
  await page.locator('#chat_footer_contents').click();
  await line(page, 'Anyone else hear the sirens').waitFor();
  return page;
}

const line = (page: Page, words: string) => page.locator('.line-words', { hasText: words });

async function say(page: Page, words: string): Promise<void> {
  await page.locator('#messageInput').fill(words);
  await page.keyboard.press('Enter');
}

test('two players talk, and a connection that drops in between loses and doubles nothing', async ({
  browser,
  sandbox,
}) => {
  const [ada, bricks] = await Promise.all([join(browser, sandbox, 0), join(browser, sandbox, 1)]);
  await say(ada, 'Who holds the <b>bridge</b>?');
  await expect(line(bricks, 'Who holds the bridge?')).toBeVisible({ timeout: 1000 });
  await expect(line(ada, 'Who holds the bridge?')).toHaveCount(1);

  sandbox.chat.drop(2500);
  await expect(ada.locator('.chat-lost')).toBeVisible();
  await say(ada, 'Coming back?');
  await expect(ada.locator('#messageInput')).toHaveValue('Coming back?');
  await expect(ada.locator('.chat-lost')).toBeHidden();
  await expect(bricks.locator('.chat-lost')).toBeHidden();
  await ada.locator('#send').click();
  await expect(line(bricks, 'Coming back?')).toHaveCount(1);
  await expect(line(bricks, 'Who holds the bridge?')).toHaveCount(1);
  await expect(ada.locator('#messageInput')).toHaveValue('');

  // Each room keeps the words that were meant for it.
  await ada.locator('#messageInput').fill('Only for the world');
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'Jobs' }).click();
  await expect(line(ada, 'Need one more hand')).toBeVisible();
  await expect(ada.locator('#messageInput')).toHaveValue('');
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'Faction' }).click();
  await expect(ada.getByRole('button', { name: 'Join a Faction' })).toBeVisible();
  await expect(ada.locator('#messageInput')).toBeDisabled();
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'World' }).click();
  await expect(ada.locator('#messageInput')).toHaveValue('Only for the world');
});
