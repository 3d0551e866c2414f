// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../scripts/templates';
import { answersArrive, testBed } from '../../app/test_bed';
import { framework } from '../../plugins/framework';
import { QorLanguage } from '../../plugins/qor_language';
import { QorTemplateManager } from '../../plugins/qor_template_manager';
import { byId } from '../../ui/dom';
import { reloadLayers } from '../../ui/layers';
import { ChatView } from './chat_view';

const templates =
  (await joinTemplates(`${import.meta.dirname}/..`)) +
  (await joinTemplates(`${import.meta.dirname}/../../app`));

vi.stubGlobal(
  'ResizeObserver',
  class {
    observe() {}
  },
);

let bed: ReturnType<typeof testBed>;
let chat: ChatView;
const engine = {
  isConnected: () => false,
  getRoom: vi.fn(() => 'world'),
  isIn: (room: string) => room === 'world',
  qSetup: async () => true,
  updateHandshake: vi.fn(),
  getNetworkName: () => 'tessaroplay',
  getMutedUserList: () => false,
  testIfHasFaction: () => true,
  setFaction: vi.fn(),
  isMuted: () => false,
  emit: vi.fn(async () => true),
  joinRoom: vi.fn(),
  joinGroup: vi.fn(),
  postMessage: vi.fn(() => true),
  qConnect: vi.fn(),
  stripTags: (text: string) => text,
  parseMessage: (message: object) => message,
};

beforeEach(async () => {
  vi.clearAllMocks();
  bed = testBed();
  vi.spyOn(QorLanguage, 'extend').mockImplementation((_, given) => ({ ...given, game_lang: {} }) as never);
  vi.spyOn(QorLanguage, 'fetch').mockImplementation((token) => token);
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<div id="layers"></div>';
  const { fetchObject } = framework;
  Object.assign(framework, {
    fetchObject: (key: string) => (key === 'chat_engine' ? engine : fetchObject(key as never)),
  });
  chat = bed.build('chat', new ChatView());
});

const title = () => byId('chat_modal_title')?.textContent;
const footer = () => byId('chatFooter')?.hidden === false;
const enter = (id: number) => chat.chatEvent('groups_history', [[], 0, 'Soup', id, 1, false, false]);

test('nobody can write to a group before it has let them in, and a refusal leads back', async () => {
  chat.render('world');
  await answersArrive();
  expect([title(), footer()]).toEqual(['header.chat', true]);

  chat.show('group', { id: 3, way: 'group_join' });
  expect([title(), footer()]).toEqual(['chat.groups', false]);
  chat.chatEvent('server_response', [true, 0, 'Please leave another group first. Please!', 0]);
  expect(byId('chat_modal_shadow')?.textContent).toContain('Leave another group first. Please!');
  expect(engine.emit).toHaveBeenLastCalledWith('get_all_groups_list', 1);

  chat.show('group', { id: 3 });
  enter(3);
  expect([title(), footer()]).toEqual(['Soup', true]);
});

test('a group that is loaded again asks for its lines, and its settings close with the membership', async () => {
  chat.show('group', { id: 3 });
  enter(3);
  engine.joinGroup.mockClear();
  await reloadLayers();
  expect(engine.joinGroup).toHaveBeenCalledWith(3, undefined);

  engine.getRoom.mockReturnValue('groups');
  chat.show('group_settings', { id: 3, name: 'Soup', members: [], blocked: '[]' });
  chat.chatEvent('group_list_dd', [[{ _id: 3, name: 'Soup' }]]);
  expect(title()).toBe('Soup');
  engine.getRoom.mockReturnValue('world');
  chat.chatEvent('group_list_dd', [[]]);
  expect(title()).toBe('chat.groups');
});

test('a list of groups marks those of the player, also when they are told after it', () => {
  const soup = { _id: 3, name: 'Soup', count: 2 };
  const joined = () => document.querySelectorAll('.group-leave').length;
  chat.show('groups', { of: 'all', page: 1 });
  chat.chatEvent('group_list_all', [[soup], 1, 1]);
  expect(joined()).toBe(0);
  chat.chatEvent('group_list_dd', [[soup]]);
  expect(joined()).toBe(1);
});

test('news for a mode that is not on screen change nothing there', () => {
  chat.render('world');
  const before = byId('chat_modal_wrapper')!.innerHTML;
  enter(3);
  chat.chatEvent('group_edit', [3, 1, 1, 'Soup']);
  chat.chatEvent('group_list', [[]]);
  expect(byId('chat_modal_wrapper')!.innerHTML).toBe(before);
});

test('who may not enter a room reads nothing there that was said in the one before', () => {
  const lines = () => document.querySelectorAll('.line').length;
  const hello = { u_id: 5, name: 'Ada', msg: 'Hello' };
  chat.render('world');
  chat.chatEvent('chat_message', [hello]);
  expect(lines()).toBe(1);
  chat.render('faction');
  chat.chatEvent('no_faction', []);
  chat.chatEvent('chat_message', [hello]);
  expect(lines()).toBe(1);
});

test('what the game itself says has no age, however long it stands', () => {
  vi.useFakeTimers();
  chat.render('world');
  chat.chatEvent('history', [[], 0]);
  chat.render('faction');
  chat.chatEvent('no_faction', []);
  vi.advanceTimersByTime(20_000);
  vi.useRealTimers();
  expect(document.querySelector('.line-age')?.textContent).toBe('');
});

test('names have their colours whichever way the chat was opened, and none is sold twice', async () => {
  const [LOAD, BUY] = ['do_load_mobile_chat/', 'do_purchase_chat_store_color/chat_color_purchase'];
  const color = (id: number) => ({
    id,
    color: `shade_${id}`,
    cost: 20,
    name: undefined,
    purchase_type: 'chat_color_purchase',
  });
  const owns = (...chat_owned_colors: number[]) => {
    bed.answers[LOAD] = { chat_owned_colors, mobile_shop_data: { 4: color(4), 5: color(5), 6: color(6) } };
  };
  const onSale = () =>
    [...document.querySelectorAll<HTMLElement>('.color-buy')].map(({ dataset }) => dataset.id);
  const buy = async () => {
    document.querySelector<HTMLElement>('.color-buy')!.click();
    await answersArrive();
  };
  bed.settings.chat_shop_purchase_types = ['chat_color_purchase'];
  owns();
  chat.render('world');
  chat.chatEvent('history', [[{ u_id: 5, name: 'Ada', msg: 'Hello', chat_color: 4 }], 0]);
  await answersArrive();
  expect(document.querySelector('.line-name')?.classList).toContain('chat_store_color_shade_4');

  chat.show('shop', undefined);
  await answersArrive();
  expect(onSale()).toEqual(['4', '5', '6']);
  expect(document.querySelector('.color-sample')?.textContent).toBe(bed.player.name);
  // Its answer is lost, although it was bought.
  bed.answers[`${BUY}/4`] = new Error('timeout');
  owns(4);
  await buy();
  await reloadLayers();
  await answersArrive();
  expect(onSale()).toEqual(['5', '6']);
  // Bought elsewhere before.
  bed.answers[`${BUY}/5`] = { error_message: 'You own this color already.' };
  owns(4, 5);
  await buy();
  expect(onSale()).toEqual(['6']);
  bed.answers[`${BUY}/6`] = { updated_color_array: [4, 5, 6] };
  await buy();
  expect(onSale()).toEqual([]);
});

test('news of a group reach whoever has closed the chat', () => {
  chat.chatEvent('removed_from_group', ['Soup']);
  chat.chatEvent('server_response', [true, 0, 'You have left Soup.', 0]);
  expect(bed.calls.filter((call) => call.startsWith('generic_response_view'))).toEqual([
    'generic_response_view.failureResponse',
    'generic_response_view.successResponse',
  ]);
});

test('invitations stay open while new ones come in', () => {
  chat.show('group_invitations', undefined);
  chat.chatEvent('notifications_list', [[{ g_id: 4, name: 'Soup', s_id: 'Ada' }]]);
  expect(byId('groups_content')?.textContent).toContain('Soup');
});

test('words that could not go out stay for the room that they were meant for', () => {
  engine.postMessage.mockReturnValueOnce(false);
  const field = () => byId('messageInput') as HTMLInputElement;
  chat.render('world');
  field().value = 'Hello world';
  byId('send')!.click();
  expect([field().value, engine.qConnect.mock.calls.length]).toEqual(['Hello world', 1]);
  chat.render('job');
  expect(field().value).toBe('');
  chat.close();
  // The phone has ended the app meanwhile.
  chat = bed.build('chat', new ChatView());
  chat.render('world');
  expect(field().value).toBe('Hello world');

  // Put out of a faction, the player may be in another before the page has changed. Its lines are the world's by then.
  chat.render('faction');
  field().value = 'Between us';
  chat.chatEvent('no_faction', []);
  chat.chatEvent('history', [[], 0]);
  expect(field().disabled).toBe(true);
  bed.player.faction_id = 13;
  chat.render('faction');
  expect(field().value).toBe('');
  bed.player.faction_id = 12;
  chat.render('faction');
  expect(field().value).toBe('Between us');

  // The next player finds none of it.
  chat.close();
  chat.handleEvent('user_authenticated');
  bed.player.user_id = 8;
  chat.render('world');
  expect(field().value).toBe('');
});

test('the closed lounge takes words and drops them', () => {
  chat.render('lounge');
  chat.chatEvent('lounge_closed', []);
  (byId('messageInput') as HTMLInputElement).value = 'Anybody?';
  byId('send')!.click();
  expect([engine.postMessage.mock.calls.length, (byId('messageInput') as HTMLInputElement).value]).toEqual([
    0,
    '',
  ]);
});
