// @vitest-environment jsdom
import { beforeEach, expect, test } from 'vitest';
import { closeLayer, openLayer } from '../../ui/layers';
import { putPageAt } from '../../ui/place';
import { openScreen } from '../open_screen';
import { screens } from '../screens';
import { answersArrive, testBed } from '../test_bed';
import type { ContextOptions, Subject } from './navigation';

let bed: ReturnType<typeof testBed>;
let ended: string[];

beforeEach(() => {
  document.body.innerHTML = '<div id="layers"></div>';
  bed = testBed();
  bed.context.resetContext('home_view');
  ended = [];
});

const loaded = () => bed.requests.map(({ path }) => path);

type Visit = () => void;

/** A page of the game area, which writes down when another takes its place. */
const page =
  (name: string, options: ContextOptions = {}): Visit =>
  () =>
    bed.context.setInlineContext(name, { left: () => ended.push(name), ...options });

const alone =
  (name: string, options: ContextOptions = {}): Visit =>
  () =>
    bed.context.setFullscreenContext(name, { left: () => ended.push(name), ...options });

/** A layer that is a screen, and writes down when it's over. */
const layer =
  (context: string, returns?: boolean, about?: Subject): Visit =>
  () => {
    const element = document.createElement('div');
    element.id = context;
    const over = () => ended.push(context);
    openLayer(element, { context, about, returns, over, close: () => closeLayer(context) });
  };

const quests = page('quest_list_view');
const fights = page('fight_list_view');
const profile = layer('profile_modal_view');
const board = layer('leaderboard_view', true);
const result = alone('battle_response_view', { returns: false });

test.each<[string, Visit[], { to: string; loads?: string; ends?: string[] }]>([
  ['at home reloads it', [], { to: 'home_view', loads: 'load_home_new/' }],
  [
    'leads to the screen before, once however often this one was opened',
    [quests, fights, fights],
    { to: 'quest_list_view', loads: 'load_quest/', ends: ['quest_list_view'] },
  ],
  [
    'out of a layer reloads nothing',
    [quests, profile],
    { to: 'quest_list_view', ends: ['profile_modal_view'] },
  ],
  [
    'out of one layer stays in the one beneath',
    [quests, board, profile],
    { to: 'leaderboard_view', ends: ['profile_modal_view'] },
  ],
  [
    'passes over the profile that a screen opened from',
    [quests, profile, fights],
    { to: 'quest_list_view', loads: 'load_quest/', ends: ['profile_modal_view', 'quest_list_view'] },
  ],
  [
    'opens the board again that a screen was opened from',
    [quests, board, fights],
    { to: 'leaderboard_view', loads: 'get_leaderboard/', ends: ['leaderboard_view', 'quest_list_view'] },
  ],
  [
    'passes over the result of a fight',
    [quests, result, fights],
    {
      to: 'quest_list_view',
      loads: 'load_quest/',
      ends: ['quest_list_view', 'battle_response_view'],
    },
  ],
  [
    'out of what lay over the result of a fight returns to it',
    [quests, result, profile],
    { to: 'battle_response_view', ends: ['quest_list_view', 'profile_modal_view'] },
  ],
])('a back step %s', (_, visits, { to, loads, ends = [] }) => {
  for (const visit of visits) visit();
  bed.context.revertContext();
  expect(bed.context.current_context).toBe(to);
  expect(ended).toEqual(ends);
  expect(loaded()).toEqual(loads ? [loads] : []);
});

test('a layer that its element left is over, whoever took it away', () => {
  quests();
  board();
  profile();
  document.getElementById('profile_modal_view')!.remove();
  document.getElementById('leaderboard_view')!.remove();
  closeLayer();
  expect(ended).toEqual(['profile_modal_view', 'leaderboard_view']);
  expect(bed.context.current_context).toBe('quest_list_view');
  expect(loaded()).toEqual([]);
});

/** What brings a screen back: a request, or an operation of a view. */
function waysBack(name: string): string[] {
  page(name)();
  page('tutorial_view')();
  bed.context.revertContext();
  return [...loaded(), ...bed.calls.filter((call) => !/^(header|footer)\./.test(call))];
}

const reachable = Object.entries(screens).filter(([, { load, open, back }]) => load || open || back);

test.each(reachable.map(([name]) => name))('a back step to %s brings it back in one way', (name) => {
  expect(waysBack(name)).toEqual([expect.stringMatching(/./)]);
});

test.each([
  ['a screen with a request', 'land_view', 'load_land/'],
  ['a screen whose view asks by itself', 'gifts_received_view', 'gifts_view.render'],
  ['the bosses, of the kind seen last', 'boss_list_view', 'load_bosses_new/raid'],
  ['a screen with a way back of its own', 'raid_holiday_leaderboard', 'raid_leaderboard_view.comeBack'],
  ['a context without a screen', 'any', 'load_home_new/'],
])('a back step to %s', (_, name, way) => {
  bed.stored.last_boss_type = 'raid';
  expect(waysBack(name)).toEqual([way]);
});

test('without a faction, a back step to its page leads home', () => {
  bed.player.faction_id = 0;
  page('faction_view')();
  fights();
  bed.context.revertContext();
  expect(loaded()).toEqual(['load_home_new/']);
});

test('a back step tells apart what screens of one name were about', () => {
  const membersOf = (id: string): Visit => page('faction_members', { about: { id } });
  const challenge = (id: string): Visit => layer('mini_game_play_view', true, { id });
  for (const visit of [membersOf('1'), membersOf('1'), membersOf('2')]) visit();
  profile();
  expect(bed.context.current_subject?.id).toBe('2');
  closeLayer('profile_modal_view');
  for (const visit of [challenge('3'), fights, challenge('4')]) visit();
  const seen = [1, 2, 3, 4, 5].map(() => {
    bed.context.revertContext();
    return [bed.context.current_context, bed.context.current_subject?.id];
  });
  expect(seen).toEqual([
    ['fight_list_view', undefined],
    ['mini_game_play_view', '3'],
    ['faction_members', '2'],
    ['faction_members', '1'],
    ['home_view', undefined],
  ]);
});

test('a screen that names its context itself can be left', () => {
  bed.does['gifts_view.render'] = () => bed.context.setInlineContext('shop_view');
  page('gifts_received_view')();
  fights();
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('shop_view');
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('home_view');
});

test('nobody goes back from the door', () => {
  quests();
  bed.player.is_valid = false;
  page('initial_login_view')();
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('initial_login_view');
  layer('support_view')();
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('initial_login_view');
  expect(loaded()).toEqual([]);
});

test('"Reload" asks for the topmost layer that can be asked for, else for the page, which stays beneath', async () => {
  const asked: string[] = [];
  quests();
  const open = (): void => {
    const element = Object.assign(document.createElement('div'), { id: 'news' });
    openLayer(element, { close: 'never', reload: () => asked.push('news') && open() });
  };
  open();
  profile();
  await bed.context.reload();
  expect(asked).toEqual(['news']);
  expect([...document.getElementById('layers')!.children].map(({ id }) => id)).toEqual([
    'news',
    'profile_modal_view',
  ]);
  document.getElementById('news')!.remove();
  bed.answers['load_quest/'] = { quests: [] };
  await bed.context.reload();
  expect(loaded()).toEqual(['load_quest/']);
  expect(bed.context.current_context).toBe('profile_modal_view');
  expect(ended).toEqual([]);
});

test('a page that is asked for anew stays where it was read', async () => {
  document.body.innerHTML += '<div id="page_wrapper"><div id="game_content"></div></div>';
  const wrapper = document.getElementById('page_wrapper')!;
  quests();
  putPageAt({ top: 417, tabs: '' });
  bed.answers['load_quest/'] = { quests: [] };
  // What had the keyboard is gone.
  bed.does['quest_view.load'] = () => {
    wrapper.scrollTop = 0;
  };
  await bed.context.reload();
  expect(wrapper.scrollTop).toBe(417);
});

test('a reload that fails is reported, and the footer stands all the same', async () => {
  bed.answers['load_quest/'] = new Error('timeout');
  quests();
  fights();
  bed.calls.length = 0;
  bed.context.revertContext();
  // The screen that is left keeps its room until then.
  expect(bed.calls).toEqual([]);
  await answersArrive();
  expect(bed.err).toHaveBeenCalledWith(
    'ContextModel :: Unable to Revert to context "quest_list_view" - Tried to load "load_quest/"',
    expect.any(Error),
  );
  expect(bed.calls).toContain('footer.setVisible');
});

test('a back step passes a screen that is closed to the player by now', async () => {
  for (const visit of [quests, page('land_view'), fights]) visit();
  bed.answers['load_land/'] = { response: { txn: false, msg: 'Closed' } };
  bed.answers['load_quest/'] = { quests: [] };
  bed.context.revertContext();
  await answersArrive();
  expect(loaded()).toEqual(['load_land/', 'load_quest/']);
  expect(bed.context.current_context).toBe('quest_list_view');
  expect(bed.context.isReturning).toBe(false);
});

test('"Reload" asks for the screen that a back step leads to until it has come', async () => {
  bed.does['faction_view.showMembers'] = async () => {};
  for (const visit of [page('faction_members'), fights]) visit();
  bed.context.revertContext();
  await answersArrive();
  await bed.context.reload();
  expect(bed.calls.filter((call) => call === 'faction_view.showMembers')).toHaveLength(2);
  page('faction_members')();
  expect(bed.context.isReturning).toBe(false);
});

test('a page that only home can stand in for leaves no way back to it', async () => {
  for (const visit of [quests, page('any')]) visit();
  bed.answers['load_home_new/'] = { stats: {} };
  bed.does['home_view.render'] = () => bed.context.resetContext('home_view');
  await bed.context.reload();
  expect(bed.context.context_stack).toEqual([]);
});

test('a battle that is asked for anew beneath a layer is still there to go back to', async () => {
  page('boss_battle_response_view')();
  profile();
  await bed.context.reload();
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('boss_battle_response_view');
});

test.each(['menu_view', 'server_settings_view', 'cross_platform_view'] as const)(
  'closing a layer over %s, where a back step has led, draws nothing anew',
  async (name) => {
    await openScreen(name);
    fights();
    bed.context.revertContext();
    bed.calls.length = 0;
    profile();
    bed.context.revertContext();
    expect(bed.context.current_context).toBe(name);
    expect(bed.calls.filter((call) => !/^(header|footer)\./.test(call))).toEqual([]);
  },
);

test('a screen that was opened by its name can be returned to', async () => {
  bed.answers['load_quest/'] = { quests: [] };
  await openScreen('quest_list_view');
  fights();
  bed.context.revertContext();
  expect(bed.context.current_context).toBe('quest_list_view');
});
