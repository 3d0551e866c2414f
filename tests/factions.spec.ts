import type { Page } from '@playwright/test';
import { joinFaction, leaveFaction } from '../sandbox/world/factions';
import type { FactionMembers } from '../src/contract/factions';
import { measureCosts } from './cost';
import { expect, test } from './game';
import { enroll, openBeside, say, veteranOf } from './roads';

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const back = (page: Page) => page.locator('#header_back').click();
const title = (page: Page) => page.locator('#app_title');

/** The next time that the chat server learns the player's credential. */
const chatIsTold = (page: Page) =>
  page.evaluate(() => {
    const chat = _framework!.fetchObject('chat_engine', 'ChatEngine');
    return new Promise<void>((told) => chat && Object.assign(chat, { updateHandshake: told }));
  });

test('a player asks to join, is accepted, writes, becomes an officer and leaves', async ({
  browser,
  sandbox,
}) => {
  const [ada, rook] = await Promise.all([
    openBeside(browser, sandbox, enroll(sandbox, sandbox.world.players[0]!)),
    openBeside(browser, sandbox),
  ]);
  await ada.locator('#bb_home_guild').click();
  await ada.locator('.faction-page-next').click();
  await expect(ada.locator('.faction-pages')).toContainText('Page 2');
  await ada.locator('#faction_join_list .faction-view-action').first().click();
  await expect(ada.locator('#faction_info_button')).toBeVisible();
  await back(ada);
  await expect(ada.locator('.faction-pages')).toContainText('Page 2');
  await ada.locator('.faction-page-prev').click();
  await ada.locator('#fid_88').click();
  // Some servers say it without a response.
  sandbox.fault('do_send_faction_request', { faction_response: null, txn: true, msg: 'They know.' });
  await tap(ada, 'Join Faction');
  await expect(ada.getByText('They know.')).toBeVisible();
  await ada.locator('.bb_close_inline_card').click();
  await ada.locator('.bb_faction_cancel_join').click();
  await tap(ada, 'Join Faction');
  await expect(ada.getByText('Your request was sent to Ninth Wardens.')).toBeVisible();
  await ada.locator('.bb_close_inline_card').click();
  await expect(ada.locator('.bb_faction_cancel_join')).toBeVisible();

  await rook.locator('#bb_home_guild').click();
  await rook.locator('#faction_info_button').click();
  await tap(rook, 'Settings');
  await rook.locator('.bb_faction_request_link').click();
  const accept = rook.locator('.join-request', { hasText: 'Ada Thorne' }).getByText('Accept');
  const refusal = { txn: false, msg: 'Not during a war.' };
  await rook.route('**/do_faction_request/**', (route) => route.fulfill({ json: refusal }), { times: 1 });
  await accept.click();
  await expect(rook.getByText(refusal.msg)).toBeVisible();
  await rook.locator('.bb_close_inline_card').click();
  await accept.click();
  await expect(rook.getByText('Ada Thorne is one of you now.')).toBeVisible();
  await rook.locator('.bb_close_inline_card').click();
  await back(rook);
  await expect(rook.locator('.bb_faction_request_link')).toBeVisible();

  // Too late: the request was answered meanwhile.
  await ada.locator('.bb_faction_cancel_join').click();
  await expect(ada.getByText('Your request has been answered already.')).toBeVisible();
  await ada.locator('#faction_info_button').click();
  await tap(ada, 'Settings');
  await expect(ada.locator('.bb_faction_edit_link')).toHaveCount(0);
  await back(ada);
  await ada.locator('.bb_faction_activity').click();
  await ada.locator('#bb_faction_message_contents').fill('Hello <b>Wardens</b> & all');
  await ada.keyboard.press('Enter');
  await expect(ada.locator('.faction-entry').nth(1)).toContainText('Ada Thorne');
  await expect(ada.locator('#bb_faction_message_contents')).toHaveValue('');
  await ada.locator('#faction_chat_button').click();
  await say(ada, 'I brought soup');
  await expect(ada.locator('.line-words', { hasText: 'I brought soup' })).toBeVisible();
  await ada.locator('#messageInput').fill('Between us Wardens');
  await ada.locator('#chat_close_button').click();
  await expect(title(ada)).toHaveText('Activity');
  await ada.locator('#bb_faction_message_contents').fill('Between us Wardens');

  await back(rook);
  await rook.locator('.bb_faction_activity').click();
  await expect(rook.locator('.faction-entry', { hasText: 'Ada Thorne' })).toContainText(
    'Hello <b>Wardens</b> & all',
  );
  await back(rook);
  await tap(rook, 'Settings');
  await rook.locator('.bb_faction_edit_link').click();
  await rook.locator('#officer_2').selectOption('Ada Thorne');
  const saved = chatIsTold(rook);
  await tap(rook, 'Update Faction');
  await saved;
  await expect(rook.getByText('Success!')).toBeVisible();
  await expect(rook.locator('#faction_create_modal')).toHaveCount(0);
  expect(sandbox.world.factions[0]!.leader.name).toBe('Rook Calloway');

  await back(ada);
  await ada.locator('.bb_faction_members').click();
  await ada.locator('.member-row', { hasText: 'Bricks' }).click();
  await tap(ada, 'Remove Member');
  await tap(ada, 'Yes');
  await expect(ada.locator('#faction_members_button')).toHaveText('Members (9/50)');
  await back(ada);
  await tap(ada, 'Settings');
  await ada.locator('.bb_faction_leave_link').click();
  await ada.locator('#bb_leave_faction').click();
  await expect(ada.getByText('You have left Ninth Wardens.')).toBeVisible();
  await expect(ada.locator('#create_faction')).toBeVisible();
  await ada.locator('.bb_close_inline_card').click();
  await ada.locator('#nav_home').click();
  await expect(ada.locator('#guild_button_text')).toHaveText('Join a Faction');

  // What was half written for the one faction is nothing for the next.
  const [wardens, lanterns] = sandbox.world.factions;
  joinFaction(sandbox.world, lanterns!, sandbox.world.players[0]!);
  await ada.evaluate(() => DrovekMobile.openScreen('home_view'));
  await ada.locator('#bb_home_guild').click();
  await ada.locator('#faction_info_button').click();
  await ada.locator('.bb_faction_activity').click();
  await expect(ada.locator('#bb_faction_message_contents')).toHaveValue('');
  await ada.locator('#faction_chat_button').click();
  await expect(ada.locator('#messageInput')).toBeEnabled();
  await expect(ada.locator('#messageInput')).toHaveValue('');

  // Nor does a back step to the board of the one show that of the next.
  await ada.locator('#chat_close_button').click();
  leaveFaction(sandbox.world, lanterns!, sandbox.world.players[0]!);
  joinFaction(sandbox.world, wardens!, sandbox.world.players[0]!);
  await ada.locator('.faction-head').click();
  await expect(title(ada)).toHaveText('Red Lanterns');
  const profile = ada.waitForResponse('**/load_faction/*');
  await back(ada);
  await profile;
});

test('a founder hands the faction over, and back steps lead past an ally to where each page was', async ({
  browser,
  sandbox,
}) => {
  const founder = sandbox.world.players[0]!;
  const ada = await openBeside(browser, sandbox, enroll(sandbox, founder, { credits: 30 }));
  await ada.locator('#bb_home_guild').click();
  await ada.locator('#create_faction').click();
  await ada.locator('#faction_tag').fill('SOUP');
  await tap(ada, 'Create Faction');
  await expect(ada.getByText('Faction Name - 3 to 30 characters.')).toBeVisible();
  await ada.locator('#faction_name').fill('Bread and Roses');
  await ada.locator('#faction_tag').fill('BNR');
  await tap(ada, 'Create Faction');
  await expect(title(ada)).toHaveText('Bread and Roses');
  const faction = sandbox.world.factions.at(-1)!;
  const [friend, ally] = [sandbox.world.players[2]!, sandbox.world.factions[0]!];
  faction.welcome(friend);
  faction.officers[0] = friend;
  faction.friends.push(ally);

  await ada.locator('.bb_faction_activity').click();
  await ada.locator('.faction-head').click();
  await ada.locator('.bb_faction_members').click();
  await ada.locator('#faction_connections_button').click();
  await ada.locator('.bb_faction_link').click();
  await expect(title(ada)).toHaveText('Ninth Wardens');
  await ada.locator('#faction_info_button').click();
  await ada.locator('.bb_faction_members').click();
  await expect(ada.locator('.faction-head')).toContainText('Ninth Wardens');
  for (const [name, whose] of [
    ['Ninth Wardens', 'Ninth Wardens'],
    ['Members', 'Bread and Roses'],
    ['Bread and Roses', 'Bread and Roses'],
    ['Activity', 'Bread and Roses'],
  ]) {
    await back(ada);
    await expect(title(ada)).toHaveText(name!);
    await expect(ada.locator('#faction_content')).toContainText(whose!);
  }
  await back(ada);
  await expect(title(ada)).toHaveText('Bread and Roses');

  await tap(ada, 'Settings');
  const edit = ada.locator('.bb_faction_edit_link');
  sandbox.fault('get_edit_faction', 'bare');
  await edit.click();
  await expect(ada.getByText('could not be read')).toBeVisible();
  await expect(ada.locator('#faction_create_form')).toHaveCount(0);
  await edit.click();
  // Nobody tells what became of a flag, but it's there, and isn't paid for again.
  const flags = ada.locator('.bb_buy_flag');
  await expect(flags).toHaveCount(3);
  sandbox.fault('buy_flag', 'bare');
  await flags.first().click();
  await expect(ada.getByText('Nobody knows if that worked')).toBeVisible();
  await edit.click();
  await expect(flags).toHaveCount(2);
  await ada.locator('#leader_id').selectOption(friend.name);
  const flag = ada.locator('.faction-flag-choice').last();
  const chosen = (await flag.locator('img').getAttribute('src'))!;
  await flag.click();
  await tap(ada, 'Update Faction');
  await expect(ada.locator('.bb_faction_profile', { hasText: 'Leader' })).toContainText(friend.name);
  await back(ada);
  await expect(ada.locator('.faction-head img')).toHaveAttribute('src', chosen);
});

test('a list of 200 members costs little more than its finished markup', async ({ browser, sandbox }) => {
  const page = await openBeside(browser, sandbox);
  await measureCosts(page);
  const cost = () =>
    page.evaluate(() => {
      const person = (u_id: number) => ({ u_id, name: `Member ${u_id}`, daily: u_id, season: u_id * 9 });
      const plain = Array.from({ length: 200 }, (_, id) => person(id + 3));
      const members = { leader: person(1), officers: [person(2)], members: plain };
      const answer = { members, friends: [], enemies: [], con_flags: {}, count: 202 } as object;
      const faction = {
        id: '88',
        title: 'NW - Wardens',
        name: 'Wardens',
        flag: '',
        is_member: true,
        is_recruiting: true,
      };
      const view = _framework!.getPersistentView('faction_members_view');
      const content = document.getElementById('game_content')!;
      return costOf(content, () => view.render(faction, answer as FactionMembers));
    });
  await expect.poll(cost).toBeLessThan(1.3);
});

test('the last step ends a quest of the faction, and home hands over what it brings', async ({
  browser,
  sandbox,
}) => {
  const quest = sandbox.world.factions[0]!.quest!;
  quest.done = quest.goal - 1;
  const rook = await openBeside(browser, sandbox);
  await rook.locator('#bb_home_guild').click();
  await rook.locator(`.fq-view-reward[data-id="${quest.id}"]`).click();
  await expect(rook.getByText('Relief Credits', { exact: true })).toBeVisible();
  await rook.locator('#inline_card_container .button').last().click();
  await back(rook);
  await rook.locator('#bb_home_quests').click();
  await rook.locator('.quest-action').first().click();
  await expect(rook.locator('#quest_response_container')).toContainText('4 Energy');
  await rook.evaluate(() => DrovekMobile.openScreen('home_view'));
  await rook.locator('.collect-faction-quest-rewards').click();
  await expect(rook.getByText('Collected!')).toBeVisible();
  expect(veteranOf(sandbox).questsToCollect).toEqual([]);

  // The banner stays for a while after the player has left.
  leaveFaction(sandbox.world, sandbox.world.factions[0]!, veteranOf(sandbox));
  await rook.evaluate(() => DrovekMobile.openScreen('home_view'));
  await expect(rook.locator('#guild_button_text')).toHaveText('Join a Faction');
  await rook.locator('.home_faction_quest_banner').dispatchEvent('click');
  await expect(title(rook)).toHaveText('Factions');
});
