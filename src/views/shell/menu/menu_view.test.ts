// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { answersArrive, testBed } from '../../../app/test_bed';
import { openCard } from '../../../ui/cards';
import { entries } from './entries';
import { MenuView } from './menu_view';

vi.mock('../../../ui/cards', () => ({ openCard: vi.fn(() => true), showCard: vi.fn() }));
vi.mock('../../../plugins/qor_language', () => ({ QorLanguage: { fetch: () => '' } }));

let bed: ReturnType<typeof testBed>;
let menu: MenuView;

const tap = async (id: string) => {
  document.getElementById(id)!.click();
  await answersArrive();
};

beforeEach(() => {
  vi.clearAllMocks();
  bed = testBed();
  for (const path of ['get_leaderboard/', 'load_kayako_faq/general', 'load_kayako_help', 'load_tutorial'])
    bed.answers[path] = { videos: [] };
  document.body.innerHTML = `<div id="menu_panel">${entries.map(({ id }) => `<button id="${id}">`).join('')}</div>`;
  menu = new MenuView();
  menu.framework = bed.context.framework;
  menu.setElement('#menu_panel');
});

test.each([
  ['menu_profile', 'footer.navProfile', false],
  ['menu_faction_alerts', 'faction_view.renderFactionExternal', false],
  ['menu_messages', 'chat.renderMessages', false],
  ['menu_chat', 'chat.launch', false],
  ['menu_leaderboard', 'leaderboard_view.render', false],
  ['menu_server', 'server_settings_view.render', 'server_settings_view'],
  ['menu_support', 'support_view.render', false],
  ['menu_tutorial', 'tutorial_view.render', false],
  ['menu_help', 'help_view.render', false],
  ['menu_cross_platform', 'cross_platform_view.render', 'cross_platform_view'],
])('the entry %s calls %s', async (id, operation, context) => {
  await tap(id);
  expect(bed.calls).toContain(operation);
  expect(bed.context.current_context).toBe(context);
});

test.each([
  ['menu_bank', 'bank'],
  ['menu_feedback', 'feedback'],
  ['menu_settings', 'game_settings'],
])('the entry %s opens the card %s', async (id, card) => {
  await tap(id);
  expect(openCard).toHaveBeenCalledWith(card);
});

test('without a faction, its entry shows the list of all', async () => {
  bed.player.faction_id = 0;
  await tap('menu_faction_alerts');
  expect(bed.requests.at(-1)?.path).toBe('load_faction_list_new/');
});

test('a page outside the game opens when the player agrees; its makers have the forum inside', async () => {
  const openWebPage = vi.fn();
  const { config } = menu.framework;
  Object.assign(menu.framework, {
    openWebPage,
    config: (key: string) => (key === 'forum_url' ? 'https://forum.test/' : config(key)),
  });
  vi.stubGlobal('confirm', vi.fn().mockReturnValueOnce(false).mockReturnValue(true));
  await tap('menu_forum');
  expect(openWebPage).not.toHaveBeenCalled();
  await tap('menu_forum');
  expect(openWebPage).toHaveBeenCalledWith('https://forum.test/');
  bed.player.admin = true;
  bed.answers.show_forum = {};
  await tap('menu_forum');
  expect(bed.calls).toContain('forum_view.render');
});
