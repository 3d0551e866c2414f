import type { Browser, Page } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { leaveFaction } from '../sandbox/world/factions';
import { expect, test } from './game';
import { enroll, openBeside, openPhone, toHome } from './roads';

/** Someone of the cast, with the chat open, in a browser of their own. */
async function join(browser: Browser, sandbox: Sandbox, index: number): Promise<Page> {
  const page = await openBeside(browser, sandbox, enroll(sandbox, sandbox.world.players[index]!));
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
  await expect(line(bricks, 'Who holds the bridge?')).toBeVisible({ timeout: 5000 });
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

  // Whatever players put into a link, the others read on.
  await say(bricks, 'link{"name":{"toString":1},"path":"x"}$');
  await say(bricks, 'Still there?');
  await expect(line(ada, 'Still there?')).toBeVisible();

  // Each room keeps the words that were meant for it.
  await ada.locator('#messageInput').fill('Only for the world');
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'Jobs' }).click();
  await expect(line(ada, 'Need one more hand')).toBeVisible();
  await expect(ada.locator('#messageInput')).toHaveValue('');
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'Faction' }).click();
  await expect(ada.locator('#bb_join_faction')).toBeVisible();
  await expect(ada.locator('#messageInput')).toBeDisabled();
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'World' }).click();
  await expect(ada.locator('#messageInput')).toHaveValue('Only for the world');

  // Whoever is put out of a faction is in its room no more, and hears why.
  const [wardens] = sandbox.world.factions;
  await bricks.locator('#filter_header').click();
  await bricks.getByRole('option', { name: 'Faction' }).click();
  await expect(line(bricks, 'outbreaks left on our quest')).toBeVisible();
  leaveFaction(sandbox.world, wardens!, sandbox.world.players[1]!);
  await expect(bricks.locator('#bb_join_faction')).toBeVisible();
  await expect(bricks.locator('#messageInput')).toBeDisabled();

  // Links of the game itself lead to the web, and the chat makes way.
  await ada.locator('#filter_header').click();
  await ada.getByRole('option', { name: 'Jobs' }).click();
  const opened = ada.waitForEvent('popup');
  await line(ada, 'lend one').getByRole('link').click();
  expect((await opened).url()).toContain('chat_guidelines');
  await expect(ada.locator('#chat_modal_wrapper')).toHaveCount(0);
});

test('players found a group, invite, promote and part, and only members hear what is said there', async ({
  browser,
  sandbox,
}) => {
  const [ada, bricks] = await Promise.all([join(browser, sandbox, 0), join(browser, sandbox, 1)]);
  await ada.locator('#groups').click();
  await ada.locator('#create_group_button').click();
  await ada.locator('#create_group_name').fill('The Soup Committee');
  await ada.getByRole('button', { name: 'Create Group' }).last().click();
  await say(ada, 'First of all: which soup?');

  await ada.locator('#groups_settings_button').click();
  await ada.locator('#invite_input').fill('Bricks');
  await ada.locator('#invite_by_name').click();
  await expect(ada.getByText('Invite sent.')).toBeVisible();

  await bricks.locator('#groups').click();
  await expect(bricks.locator('#group_notif_badge')).toHaveText('1');
  await bricks.locator('#group_notifs_button').click();
  await bricks.getByRole('button', { name: 'ACCEPT' }).click();
  await expect(bricks.locator('#chat_modal_title')).toHaveText('The Soup Committee');
  await expect(line(bricks, 'which soup?')).toBeVisible();
  await expect(bricks.locator('#groups_settings_button')).toBeHidden();

  // The page with the members is asked for again after each change.
  await ada.locator('#group_settings_back').click();
  await ada.locator('#groups_settings_button').click();
  await ada.locator('.member', { hasText: 'Bricks' }).locator('.more-info-button').click();
  await ada.getByRole('button', { name: 'Add Officer' }).click();
  await expect(ada.locator('.member', { hasText: 'Bricks' })).toContainText('Officer');

  sandbox.chat.drop();
  await expect(bricks.locator('.chat-lost')).toBeVisible();
  await expect(bricks.locator('.chat-lost')).toBeHidden();
  await say(bricks, 'Tomato');
  await ada.locator('#group_settings_back').click();
  await expect(line(ada, 'Tomato')).toHaveCount(1);

  await ada.locator('#groups_settings_button').click();
  await ada.locator('.member', { hasText: 'Bricks' }).locator('.more-info-button').click();
  await ada.getByRole('button', { name: 'Remove Officer' }).click();
  await expect(ada.locator('.member', { hasText: 'Bricks' })).not.toContainText('Officer');
  await ada.locator('#group_settings_back').click();
  await ada.locator('#groups_edit_button').click();
  await ada.locator('#group_name_input').fill('The Stew Committee');
  await ada.locator('#group_edit_form .yellow-button').click();
  await expect(ada.locator('#chat_modal_title')).toHaveText('The Stew Committee');
  await ada.locator('#group_settings_back').click();
  await ada.locator('#groups_settings_button').click();
  await ada.locator('.member', { hasText: 'Bricks' }).locator('.more-info-button').click();
  await ada.getByRole('button', { name: 'Add Officer' }).click();
  await expect(ada.locator('.member', { hasText: 'Bricks' })).toContainText('Officer');
  await ada.locator('.member', { hasText: 'Bricks' }).locator('.more-info-button').click();
  await ada.getByRole('button', { name: 'Transfer Ownership' }).click();
  await ada.getByRole('button', { name: 'Confirm Transfer' }).click();
  await expect(line(ada, 'Tomato')).toBeVisible();
  await expect(ada.locator('#groups_settings_button')).toBeHidden();

  await bricks.locator('#groups_back_button').click();
  await bricks.locator('#groups_dropdown_select').selectOption('The Stew Committee');
  await bricks.locator('#groups_settings_button').click();
  await bricks.locator('.member', { hasText: 'Ada' }).locator('.more-info-button').click();
  await bricks.getByRole('button', { name: 'Block Player' }).click();
  await expect(ada.getByText('You have been removed from The Stew Committee')).toBeVisible();
  await expect(ada.locator('#chatFooter')).toBeHidden();
});

test('whoever lets several players back into a group stays where they are, and so do their words', async ({
  browser,
  sandbox,
}) => {
  const [owner, ...others] = sandbox.world.players;
  const group = sandbox.world.groups.found('The Soup Committee', owner!, false);
  for (const player of others.slice(0, 3)) group.blocked.add(player);
  const page = await join(browser, sandbox, 0);
  await page.locator('#groups').click();
  await page.locator('#groups_dropdown_select').selectOption('The Soup Committee');
  await page.locator('#groups_settings_button').click();
  await page.locator('#invite_input').fill('Brick');
  await page.getByText('Blocked Players').click();
  for (const left of ['2', '1', '0']) {
    await page.locator('.group-unblock').first().click();
    await expect(page.locator('#blocked_count')).toHaveText(left);
  }
  await expect(page.locator('#invite_input')).toHaveValue('Brick');
});

test('a room of five thousand lines draws what is read, and a new line leaves readers where they are', async ({
  browser,
  sandbox,
  provokes,
}) => {
  // Nobody's face.
  provokes('account_pictures/u/1/');
  const ada = await join(browser, sandbox, 0);
  const moved = await ada.evaluate(async () => {
    const chat = _framework!.getPersistentView('chat');
    const said = (ts: number) => ({
      u_id: 1,
      name: 'Bricks',
      ts,
      msg: `Line ${ts} ${'word '.repeat(ts % 20)}`,
    });
    const list = document.getElementById('chatWrapper')!;
    const toEnd = () => Math.round(list.scrollHeight - list.scrollTop - list.clientHeight);
    const frames = async () => {
      for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame);
    };
    const count = () => list.querySelectorAll('.line').length;
    const fill = async (length: number) => {
      chat.chatEvent('history', [Array.from({ length }, (_, index) => said(index)), 0]);
      await frames();
    };
    await fill(5000);
    const first = count();
    const changes = new MutationObserver(() => {});
    changes.observe(list, { childList: true, subtree: true });
    chat.chatEvent('chat_message', [said(5019)]);
    const touched = changes
      .takeRecords()
      .flatMap(({ addedNodes, removedNodes }) => [...addedNodes, ...removedNodes]);
    await frames();
    for (let ts = 5020; ts < 5040; ts++) {
      chat.chatEvent('chat_message', [said(ts)]);
      if (ts % 7 === 0) await new Promise(requestAnimationFrame);
    }
    await frames();
    const following = toEnd();
    list.scrollTop -= 400;
    await frames();
    const before = list.scrollTop;
    chat.chatEvent('chat_message', [said(5040)]);
    await frames();
    const read = list.scrollTop - before;
    // Up to the very first line, without a jump. A few pages of them show it as well as all.
    await fill(300);
    let jumps = 0;
    while (list.scrollTop > 0) {
      const line = list.querySelector('.line')!;
      const place = line.getBoundingClientRect().top;
      const step = Math.min(900, list.scrollTop);
      list.scrollTop -= step;
      await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      if (Math.abs(line.getBoundingClientRect().top - place - step) > 1) jumps += 1;
    }
    return { first, touched: touched.length, following, read, jumps, lines: count() };
  });
  expect(moved).toEqual({ first: 60, touched: 1, following: 0, read: 0, jumps: 0, lines: 300 });
});

test('the back button closes what lies over the chat, then the chat, and sleep closes it all', async ({
  page,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  const open = async () => {
    await page.locator('#chat_footer_contents').click();
    await page.locator('.bb-message-more').first().click();
    await expect(page.getByRole('button', { name: 'Mute Player' })).toBeVisible();
  };
  await open();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Mute Player' })).toBeHidden();
  await page.locator('#groups').click();
  await page.locator('.group-join, .group-open').first().click();
  await expect(page.locator('#messageInput')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.locator('#groups_content')).toContainText('Load More');
  await page.keyboard.press('Escape');
  await expect(page.locator('#chat_viewport')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.locator('#chat_modal_wrapper')).toHaveCount(0);
  await expect(page.locator('#game_footer')).toBeVisible();

  await open();
  await page.evaluate(() => phoneDesk.pause());
  await page.evaluate(() => phoneDesk.resume());
  await expect(page.locator('#layers')).toBeEmpty();
  await expect(page.locator('#game_footer')).toBeVisible();
  // The chat goes on where the player can see it.
  await expect(page.locator('.home_chat_msg').last()).toBeVisible();
});
